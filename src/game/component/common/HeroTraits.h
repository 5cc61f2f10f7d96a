// What a hero can do: titles with their texts, one below the other. They scroll when there is much.
//
//   traits_ = add(make<HeroTraits>(Point{347, 170}), {12, 200});
//   traits_->clear();
//   traits_->addLine("pub.HeroBz", hero.soldierName);
//   traits_->addHero(&hero, {"pub.HeroZf", "pub.HeroDxzc", "pub.HeroDxtf", "pub.HeroWjtf"});
#pragma once

#include "game/net/protocol/Hero.h"
#include "platform/control/ScrollArea.h"

class HeroTraits : public ScrollArea {
 public:
  struct Line {
    std::string text, picture = {};
  };
  struct Titles {  // keys of texts
    const char *skill, *tactics, *terrain, *talent;
  };

  explicit HeroTraits(Point size) : box_(size) {}

  void clear();
  void addLine(const char* title, const std::string& text) { addLines(title, {{text}}); }
  void addLines(const char* title, const std::vector<Line>& lines);  // without any: "none"

  // Any record of a hero, or none.
  template <typename Hero>
  void addHero(const Hero* hero, const Titles& titles) {
    const Hero nobody;
    const Hero& shown = hero ? *hero : nobody;
    addLine(titles.skill, withSuffix(shown.skillName, shown.skillSuffix));
    addLines(titles.tactics, linesOf(shown.tacticInfos));
    std::string terrain = withSuffix(shown.terrainTalentName, shown.terrainTalentSuffix);
    if (!terrain.empty() && !shown.terrainTalentDesc.empty())
      terrain += "\n" + shown.terrainTalentDesc;
    addLine(titles.terrain, terrain);
    addLine(titles.talent, shown.heroTalent);
  }

  static std::string withSuffix(const std::string& name, const std::string& suffix);

 protected:
  void initialize() override;

 private:
  static std::vector<Line> linesOf(const List<TacticInfoData>& tactics);

  Point box_;
  float next_ = 0;
};
