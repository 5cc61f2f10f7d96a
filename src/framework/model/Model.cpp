#include "framework/model/Model.h"

void Model::push(const void* field, const void* old) {
  if (!bindings_) return;
  const auto known = bindings_->fields.find(field);
  if (known == bindings_->fields.end()) return;
  known->second.call(old);
  if (bindings_ && bindings_->changed) bindings_->changed();
}

void Model::unbind(const Owner* owner) {
  if (!bindings_) return;
  for (auto& [field, bindings] : bindings_->fields) {
    if (const auto binding = bindings.find(Binding{owner, {}})) binding->over = true;
  }
}

void Model::dispose() {
  if (isPersistant) return;
  bindings_.reset();
}
