#include "framework/model/Model.h"

#include "framework/logger/Log.h"

void Model::reportSecondBinding(const Owner& owner) {
  Log::error(&owner, "a second binding to the same field is dropped");
}

void Model::push(const void* field, const void* old) {
  if (!bindings_) return;
  const auto known = bindings_->fields.find(field);
  if (known == bindings_->fields.end()) return;
  const std::weak_ptr<Bindings> present = bindings_;  // a listener may let go of the model
  bool isBound = false;
  known->second.each([&](auto& binding) {
    isBound = true;
    binding.call(old);
  });
  const auto bindings = present.lock();
  if (const auto changed = isBound && bindings ? bindings->changed : nullptr) changed();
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
