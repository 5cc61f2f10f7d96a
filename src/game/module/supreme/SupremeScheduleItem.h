// One place of the tournament's tree: who holds it, the way to its match, and the lines that join
// it to the others.
#pragma once

#include "game/component/GIcon.h"
#include "game/component/GLabel.h"
#include "platform/display/Picture.h"

class GButton;
struct ParticipantInfoData;
struct SupremeLayoutData;

// A head in its side's colour.
class ScheduleIcon final : public Container {
 public:
  void setGroup(int group);
  void setIcon(int icon);  // 0: nobody yet
  void setSize(float size);

 protected:
  void initialize() override;

 private:
  Ptr<ColorBox> frame_;
  Ptr<Node> ground_;
  Ptr<GIcon> head_;
};

class SupremeScheduleItem final : public Container {
 public:
  void updateLayout(const SupremeLayoutData& layout);
  void setData(const ParticipantInfoData& place);
  void viewNextLine(bool isLit);  // to the place for which its holder fights next

 protected:
  void initialize() override;

 private:
  void placeName();
  void placeButton();
  void placePrevLine();
  void placeNextLine();
  void lightWay(const ParticipantInfoData& place);

  const SupremeLayoutData* layout_ = nullptr;
  int id_ = 0;
  Ptr<Picture> lineNextBg_, lineNext_, linePrevBg_, linePrev_;
  Ptr<Node> bgName_;
  Ptr<GLabel> labelName_, labelLevel_;
  Ptr<ScheduleIcon> iconPlayer_;
  Ptr<GButton> btnState_;
};
