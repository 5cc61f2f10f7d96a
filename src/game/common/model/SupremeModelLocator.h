// The tournament between servers: its tree of matches, and whose line-up is shown.
#pragma once

#include "framework/util/SingletonFactory.h"
#include "game/net/protocol/Crosssupremeclient.h"

class SupremeModelLocator : public Model {
 public:
  SupremeModelLocator();
  static SupremeModelLocator& instance() { return singleton<SupremeModelLocator>(); }

  // All 31 places or none, the champion's first. For place i those of 2i + 1 and 2i + 2 fight.
  List<ParticipantInfoData> dataSchedule;

  int formationId = 0;           // the match
  bool formationIsSelf = false;  // the player fights in it
  List<Long> formationHeros;     // his line-up then, else both sides'
  List<BattleRoleInfoData> formationTop;

  bool isCanFitchCountryReward = false;  // the country's rewards say for how many they are

  static void enterPortal(int post = -1);  // asks for what the present phase shows
  static void closeSupremeScreen();
  static void clearSupremeWindows();

  Ptr<ParticipantInfoData> getParticipantInfoDataById(int id) const;
  // Both who fight for a place, the left or upper one first. Entrants had nobody to fight.
  List<ParticipantInfoData> getChildrenParticipantInfoData(int parentId) const;
  bool isSelf(int parentId) const;  // whether the player is one of them

 private:
  void clear();

  Scope life_;
};
