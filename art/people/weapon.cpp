// Weapons, upright, held at 0,0. Better heroes have more gold and gems on them.
#include "art.h"
namespace people {

static S gold(std::string_view d, double w = 2) { return shape(d, "url(#gold)", w); }
static S pole(const Look& k, double up, double down, double w = 8) {
  S wood = k.h.quality > 4 ? "#7a1f1a" : k.h.quality > 2 ? "#4a2418" : "#7a4f2a";
  return shape(f("M{} {}h{}V{}h{}Z", -w / 2, -up, w, down, -w), wood, 2.2) +
         line(f("M{} {}V{}", -w * .2, -up + 4, down - 4), lite(wood, .4), 1.6) +
         gold(f("M{} {}h{}v12h{}Z M{} -34h{}v7h{}Z M{} 28h{}v7h{}Z", -w * .7, -up, w * 1.4,
                -w * 1.4, -w * .65, w * 1.3, -w * 1.3, -w * .65, w * 1.3, -w * 1.3),
              1.6) +
         gold(f("M{} {}h{}l{} 26Z", -w * .7, down, w * 1.4, -w * .7), 1.8);
}
static S blade(std::string_view d, std::string_view edge) {
  return shape(d, "url(#steel)", 2.4) + line(edge, "#ffffffcc", 2);
}
static S tassel(const Look& k, double y) {
  return shape(f("M-8 {}Q-20 {} -14 {}L-8 {}L-3 {}L3 {}L9 {}L14 {}Q20 {} 8 {}Z", y, y + 16, y + 36,
                 y + 28, y + 38, y + 29, y + 38, y + 30, y + 14, y),
               k.plume, 2);
}

S weapon(int w, const Look& k) {
  bool rich = k.h.quality > 3;
  switch (w) {
    case Spear:
      return pole(k, 190, 420) + tassel(k, -196) +
             blade("M0 -282C14 -250 16 -226 8 -204H-8C-16 -226 -14 -250 0 -282Z", "M0 -268V-210") +
             gold("M-11 -206H11L7 -190H-7Z");
    case Glaive:
      return pole(k, 176, 420, 9) +
             blade(
                 "M-6 -180C-8 -206 -16 -226 -20 -250C-22 -272 -10 -292 12 -304C8 -286 12 -276 20 "
                 "-262C32 -240 26 -206 6 -180Z",
                 "M-14 -250C-14 -270 -6 -284 4 -292") +
             shape("M14 -262L34 -270L24 -246L36 -236L20 -226Z", "url(#steel)", 2) +
             gold(
                 "M-14 -184C-20 -196 -12 -204 -4 -198Q0 -206 6 -198C16 -202 20 -190 12 -182L6 "
                 "-168H-6Z") +
             (rich ? line("M2 -204Q10 -230 0 -262", "#c9974a", 3.4) : S()) + tassel(k, -170);
    case Halberd:
      return pole(k, 196, 420) + blade("M0 -290L9 -250L6 -196H-6L-9 -250Z", "M0 -280V-204") +
             blade(
                 "M8 -236H20C26 -250 38 -258 44 -258C34 -236 34 -212 44 -190C36 -190 26 -198 20 "
                 "-212H8Z",
                 "M38 -250C31 -232 31 -214 38 -198") +
             (rich ? blade("M-8 -236H-20C-26 -250 -38 -258 -44 -258C-34 -236 -34 -212 -44 -190C-36 "
                           "-190 -26 -198 -20 -212H-8Z",
                           "M-38 -250C-31 -232 -31 -214 -38 -198")
                   : S()) +
             tassel(k, -194);
    case Sword:
      return blade("M-9 -22L-8 -176L0 -198L8 -176L9 -22Z", "M-3 -30L-3 -172") +
             line("M1 -28V-184", "#5a6a76", 1.6) +
             gold("M-26 -24Q-30 -34 -20 -34L0 -28L20 -34Q30 -34 26 -24L10 -14H-10Z") +
             shape("M-6 -14H6V26H-6Z", rich ? "#7a1f1a" : "#3a2218", 2) +
             line("M-5 -6L5 0M-5 4L5 10M-5 14L5 20", "#c9974a", 2) + disc(0, 32, 8, "url(#gold)") +
             group("translate(0 40) scale(.8)", tassel(k, 0));
    case Sabre:
      return blade("M-8 -22C-12 -80 -16 -130 -34 -178C-8 -166 12 -120 11 -22Z",
                   "M-4 -30C-6 -90 -12 -130 -24 -166") +
             gold("M-20 -26H22L18 -14H-16Z") + shape("M-6 -14H7L9 28H-3Z", "#3a2218", 2) +
             line("M-5 -6L6 0M-4 6L7 12M-3 16L8 22", "#c9974a", 2) +
             gold("M-6 28H12Q16 40 4 42Q-8 40 -6 28Z");
    case Bow:
      return line("M14 -150L14 0M14 0L14 150", "#f1e2c0", 1.6) +
             line(
                 "M16 -152C2 -146 4 -128 -4 -112C-36 -70 -14 -30 0 -18L0 18C-14 30 -36 70 -4 112C4 "
                 "128 2 146 16 152",
                 INK, 13) +
             line(
                 "M16 -152C2 -146 4 -128 -4 -112C-36 -70 -14 -30 0 -18L0 18C-14 30 -36 70 -4 112C4 "
                 "128 2 146 16 152",
                 rich ? "#8e2a1e" : "#8a5a2c", 8) +
             line("M-8 -104C-34 -68 -14 -34 -2 -22M-2 22C-14 34 -34 68 -8 104", "#f1c878", 2) +
             gold("M-7 -24H7V-14H-7ZM-7 14H7V24H-7Z", 1.6) +
             gold("M8 -158H20V-144H6ZM8 158H20V144H6Z", 1.6);
    case Fan: {
      S o;
      for (int i : {0, 8, 1, 7, 2, 6, 3, 5, 4})
        o += group(
            f("translate(0 -14) rotate({})", (i - 4) * 17),
            shape("M-4 0C-20 -40 -20 -78 0 -104C20 -78 20 -40 4 0Z", "#fbf4e2", 1.8) +
                wash("M-12 -76Q0 -112 12 -76Q0 -62 -12 -76Z", i % 2 ? "#40342c" : k.cloth, .8) +
                line("M0 -4V-92", "#b9a27c", 1.5));
      return o + gold("M-20 -26Q0 -44 20 -26Q14 -6 0 -4Q-14 -6 -20 -26Z") +
             disc(0, -20, 5, "#3fa87f", 1.4) + shape("M-4 -6H4V46H-4Z", "#6a3a20", 2) +
             group("translate(0 46) scale(.7)", tassel(k, 0));
    }
    case Axe:
      return pole(k, 170, 300, 10) +
             blade("M4 -166C20 -170 34 -186 44 -206C60 -170 60 -128 42 -96C34 -116 20 -130 4 -134Z",
                   "M46 -192C55 -166 54 -136 43 -110") +
             blade("M-4 -160L-30 -172L-26 -150L-34 -132L-4 -140Z", "M-26 -166L-22 -150") +
             gold("M-9 -174H9V-126H-9Z");
    case Hammer: {
      S o = pole(k, 150, 220, 9), ball =
                                      "M0 -214C26 -214 36 -190 32 -172C28 -152 14 -144 0 -144C-14 "
                                      "-144 -28 -152 -32 -172C-36 -190 -26 -214 0 -214Z";
      o += shape(ball, "url(#gold)") +
           line("M-12 -212Q-26 -180 -10 -146M12 -212Q26 -180 10 -146M0 -213V-145", "#6a3f18", 2.4);
      return o + gold("M-12 -150H12L8 -136H-8Z") + disc(0, -218, 6, k.plume);
    }
    case Staff:
      return line(
                 "M0 420C6 300 -6 200 0 60C4 -40 -6 -100 4 -170C12 -214 -34 -222 -30 -192C-28 -176 "
                 "-12 -176 -12 -188",
                 INK, 14) +
             line(
                 "M0 420C6 300 -6 200 0 60C4 -40 -6 -100 4 -170C12 -214 -34 -222 -30 -192C-28 -176 "
                 "-12 -176 -12 -188",
                 "#8a5c30", 9) +
             line("M-2 400C4 300 -8 200 -2 60C2 -40 -8 -100 2 -168", "#c99a5c", 2.4) +
             disc(24, -138, 12, "#c8803a") + disc(24, -160, 8, "#c8803a") +
             line("M4 -172Q18 -180 24 -166", "#5a3a1c", 2) + line("M18 -150h12", "#a02b1e", 4);
    case Serpent:
      return pole(k, 176, 420) + tassel(k, -184) +
             blade(
                 "M-8 -186C-20 -200 -20 -212 -6 -222C6 -230 4 -238 -6 -246C-18 -256 -14 -270 -10 "
                 "-296C-4 -284 0 -282 4 -280L14 -296C14 -270 10 -262 8 -254C20 -244 20 -230 8 "
                 "-220C-4 -212 0 -202 8 -186Z",
                 "M-2 -196C-12 -206 -6 -214 2 -222C12 -232 10 -242 0 -250") +
             gold("M-11 -192H11L7 -176H-7Z");
    case Fork:  // a farmer's
      return pole(k, 190, 420) +
             line("M0 -190V-262M-24 -258Q-24 -206 0 -204Q24 -206 24 -258", INK, 10) +
             line("M0 -190V-262M-24 -258Q-24 -206 0 -204Q24 -206 24 -258", "#9aa4aa", 5.4);
    case ShortHalberd:
      return pole(k, 96, 70) + blade("M0 -176L9 -140L6 -98H-6L-9 -140Z", "M0 -168V-104") +
             blade(
                 "M-8 -132H-18C-24 -148 -38 -158 -48 -158C-36 -134 -36 -108 -48 -84C-38 -84 -24 "
                 "-94 "
                 "-18 -110H-8Z",
                 "M-40 -150C-31 -130 -31 -110 -40 -92") +
             tassel(k, -92);
    case Rod: {  // of iron, with knots like bamboo
      S o = shape("M-8 -22L-6 -178Q0 -188 6 -178L8 -22Z", "#6f757c", 2.6) +
            line("M-3 -30V-172", "#c6ced4", 2.2);
      for (int i = 0; i < 7; i++) o += gold(f("M-10 {}h20v7h-20Z", -44.0 - i * 20), 1.5);
      return o + gold("M-16 -26H16L12 -14H-12Z") + shape("M-6 -14H6V28H-6Z", "#3a2218", 2) +
             disc(0, 34, 8, "url(#gold)");
    }
    case Knives: {
      S o;
      for (int i : {-1, 1, 0})
        o +=
            group(f("rotate({})", i * 27),
                  blade("M-8 -34C-12 -70 -8 -104 2 -126C12 -104 12 -70 8 -34Z",
                        "M-2 -44Q-4 -84 1 "
                        "-110") +
                      gold("M-11 -36H11V-27H-11Z", 1.6) + shape("M-4 -28H4V8H-4Z", "#7a1f1a", 1.8));
      return o + shape("M-4 14Q-18 40 -10 66L-2 52L6 68Q12 40 4 14Z", k.plume, 2);
    }
    case Torch:
      return shape("M-7 -70L-5 60H5L7 -70Z", "#6a3a20", 2.4) +
             shape("M-15 -98H15L11 -62H-11Z", "#3a2620", 2.4) + gold("M-17 -102H17V-92H-17Z", 1.6) +
             shape(
                 "M-22 -98C-46 -130 -24 -150 -22 -182C-10 -172 -6 -162 -6 -154C4 -168 4 -190 -2 "
                 "-210C28 -190 32 -166 26 -148C34 -152 36 -160 36 -168C50 -140 42 -112 22 -98Z",
                 "#e8542a", 2.4) +
             wash(
                 "M-14 -98C-28 -122 -12 -136 -10 -154C0 -144 2 -134 2 -128C12 -138 14 -152 12 "
                 "-168C30 "
                 "-142 30 -112 14 -98Z",
                 "#ffb83a") +
             wash("M-7 -98C-14 -114 -4 -120 -1 -132C10 -120 12 -106 6 -98Z", "#fff3b8");
    case Tablet:  // of ivory: who speaks at court holds one
      return shape("M-15 44L-17 -116Q0 -128 17 -116L15 44Z", "#f4ead2", 2.6) +
             wash("M4 40L6 -118Q14 -118 15 -112L13 42Z", "#c9b48a", .6) +
             line("M-9 -104V20", "#ffffffcc", 3);
    case Gourd:
      return shape(
                 "M-6 -118H6Q7 -104 12 -98Q22 -84 12 -70Q34 -56 32 -30Q28 2 0 2Q-28 2 -32 -30Q-34 "
                 "-56 -12 -70Q-22 -84 -12 -98Q-7 -104 -6 -118Z",
                 "#c8803a", 2.6) +
             wash("M-22 -34Q-20 -54 -6 -58Q-14 -42 -12 -18Z", "#fff", .5) +
             line("M-13 -70Q0 -62 13 -70", "#c2362a", 5) + gold("M-7 -126H7V-114H-7Z", 1.6) +
             group("translate(14 -68) scale(.6)", tassel(k, 0));
    default:  // flute
      return shape("M-5 -110H5V90H-5Z", "#7fae6a", 2.2) + line("M-2 -104V84", "#d4ecb8", 1.6) +
             gold("M-6 -110H6V-100H-6ZM-6 80H6V90H-6Z", 1.6) +
             line("M1 -70v.1M1 -54v.1M1 -38v.1M1 30v.1M1 46v.1", INK, 4.4) +
             group("translate(0 90) scale(.7)", tassel(k, 0));
  }
}
}  // namespace people
