// The army's supplies: what the country's cities bring, and the share that the player collects.
#pragma once

#include "game/component/window/Dialog.h"

class Bonus;
class GButton;
class GLabel;
class SituationMap;
struct ProvisionInfoData;

class SupplyWindow final : public TabWindow {
 protected:
  void initialize() override;
  void onOpen() override;
  void onClose() override { waiting_.end(); }

 private:
  void makeCities();
  void makeOutput();
  void show(const Ptr<ProvisionInfoData>& provision);
  void showLeft(const ProvisionInfoData& provision);
  void goToCity();

  Ptr<ProvisionInfoData> provision_;
  Ptr<Container> title_, occupied_;
  Ptr<GLabel> hour_, multiple_, output_, cityCount_, technology_, city_, left_;
  Ptr<Node> titlePicture_;
  Ptr<SituationMap> map_;
  Ptr<Bonus> bonus_;
  Ptr<GButton> get_;
  Scope waiting_;
};
