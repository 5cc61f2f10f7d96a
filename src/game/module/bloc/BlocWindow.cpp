#include "game/module/bloc/BlocWindow.h"

#include <cmath>

#include "game/common/ColorUtil.h"
#include "game/common/managers/StyleManager.h"
#include "game/common/managers/WindowManager.h"
#include "game/common/model/PlayerModelLocator.h"
#include "game/component/common/Answer.h"
#include "game/module/bloc/BlocCreateSelf.h"
#include "game/module/bloc/BlocRender.h"

void BlocWindow::initialize() {
  TabWindow::initialize();
  own_ = add(make<BlocCreateSelf>(), {26, 10});
  own_->on(BLOC_CHOSEN, this, [this] { choose(self_, By::Player); });
  noBlocs_ = add(image("jt-ditu"));
  noBlocs_->setPosition({26 + std::trunc((BlocRender::SIZE.x - noBlocs_->width()) / 2), 300});
  noBlocs_->setVisible(false);
  blocs_ = add(list<BlocRender>({BlocRender::SIZE.x, 298}, vertical(4)), {26, 190});
  blocs_->on(PICKED, this, [this] { choose(blocs_->selected(), By::Player); });
  add(image("windowBox2", {416, 476}), {504, 10});
  title_ = add(label("black-22", "",
                     {.color = ColorUtil::LABEL_TITLE, .align = Align::Center, .maxWidth = 396}),
               {514, 22});
  nobody_ = add(image("jt-dw"), {672, 200});
  members_ = add(list<BlocMemberRender>({400, 398}, vertical(2), &current_), {512, 58});
}

void BlocWindow::onOpen() {
  whileOpen(ApplicationCMD::GC_ALL_BLOC, &BlocWindow::showAll);
  whileOpen(ApplicationCMD::GC_UPDATE_BLOC, &BlocWindow::update);
  whileOpen(ApplicationCMD::GC_DISMISS_BLOC, &BlocWindow::dismissed);
  whileOpen(ApplicationCMD::GC_BLOC_MEMBERS, &BlocWindow::showMembers);
  BlocCGMessage::CG_REQUEST_PANEL();
  BlocCGMessage::CG_REQUEST_BLOC();
}

void BlocWindow::onClose() {
  WindowManager::setLoadingState(false);
  loading_.end();
  blocs_->reset();
  self_ = nullptr;
  own_->clearPanel();
  choose(nullptr, By::News);
}

void BlocWindow::showAll(const List<BlocInfoData>& blocs) {
  auto others = blocs;
  self_ = nullptr;
  std::erase_if(others, [this](const auto& bloc) {
    if (bloc->creatorUUID != PlayerModelLocator::instance().roleUUID) return false;
    self_ = bloc;
    return true;
  });
  own_->updateSelfData(self_);
  noBlocs_->setVisible(others.empty());
  blocs_->fill(std::move(others), Select::None);
  self_ ? choose(self_, By::News) : chooseFirst();
}

void BlocWindow::chooseFirst() {
  if (blocs_->all().size() == 0) return choose(nullptr, By::News);
  blocs_->setSelectedIndex(0);
  blocs_->showIndex(0);
  choose(blocs_->selected(), By::News);
}

// Without one nobody is shown. Only who has asked himself sees that it takes a while.
void BlocWindow::choose(const Ptr<BlocInfoData>& bloc, By who) {
  current_ = bloc;
  own_->setSelected(bloc && bloc == self_);
  if (bloc == self_ || !bloc) blocs_->setSelectedIndex(-1);
  if (!bloc || bloc->blocId == 0) {
    members_->reset();
    title_->setText({});
    return nobody_->setVisible(true);
  }
  if (who == By::Player) {
    WindowManager::setLoadingState(true);
    whenRefused(loading_, [] { WindowManager::setLoadingState(false); });
  }
  BlocCGMessage::CG_BLOC_MEMBERS(bloc->blocId);
}

void BlocWindow::showMembers(const List<BlocMemberData>& members) {
  loading_.end();
  WindowManager::setLoadingState(false);
  if (!current_) return;
  auto sorted = members;
  std::ranges::stable_partition(
      sorted, [](const auto& member) { return BlocMemberRender::isOwn(*member); });
  title_->setText(current_->name);
  nobody_->setVisible(false);
  members_->fill(std::move(sorted), Select::None);
}

void BlocWindow::update(const Ptr<BlocInfoData>& bloc, int operate) {
  constexpr int CREATED = 1, CHANGED_IT = 2;
  const bool isShown = current_ && current_->blocId == bloc->blocId;
  if (bloc->creatorUUID == PlayerModelLocator::instance().roleUUID) {
    self_ = bloc;
    own_->updateSelfData(bloc);
    if (isShown || !current_) choose(bloc, By::News);
    return;
  }
  if (operate == CREATED) {
    auto all = blocs_->all().entries();
    all.push_back(bloc);
    noBlocs_->setVisible(false);
    const int chosen = blocs_->selectedIndex();
    blocs_->fill(std::move(all), Select::None);
    blocs_->setSelectedIndex(chosen);
  } else if (operate == CHANGED_IT) {
    blocs_->replace(bloc, &BlocInfoData::blocId);
    if (isShown) choose(bloc, By::News);
  }
}

void BlocWindow::dismissed(int blocId) {
  const bool isShown = current_ && current_->blocId == blocId;
  if (self_ && self_->blocId == blocId) {
    self_ = nullptr;
    own_->updateSelfData(nullptr);
    return chooseFirst();
  }
  auto left = blocs_->all().entries();
  if (std::erase_if(left, [=](const auto& bloc) { return bloc->blocId == blocId; }) == 0) return;
  noBlocs_->setVisible(left.empty());
  blocs_->fill(std::move(left), Select::None);
  if (isShown) chooseFirst();
}
