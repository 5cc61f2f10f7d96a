#include <cctype>
#include <cstdio>
#include <cstdlib>
#include "art.h"

namespace places {
string num(double v) {
  char b[32];
  int n = std::snprintf(b, sizeof b, "%.1f", v);
  if (b[n - 1] == '0') b[n - 2] = 0;
  return std::string(b) == "-0" ? "0" : b;
}
string mix(const string& a, const string& b, double t) {
  int out[3];
  for (int i = 0; i < 3; i++) {
    auto c = [&](const string& s) { return std::stoi(s.substr(1 + i * 2, 2), nullptr, 16); };
    out[i] = int(std::lround(c(a) + (c(b) - c(a)) * t));
  }
  char s[8];
  std::snprintf(s, sizeof s, "#%02x%02x%02x", out[0], out[1], out[2]);
  return s;
}
static string pair(Pt p) { return num(p.x) + " " + num(p.y); }
string poly(const Line& p, bool close) {
  string d;
  for (size_t i = 0; i < p.size(); i++) d += (i ? "L" : "M") + pair(p[i]);
  return close ? d + "Z" : d;
}
string curve(const Line& p, bool close) {
  int n = int(p.size());
  auto at = [&](int i) { return close ? p[(i + n) % n] : p[i < 0 ? 0 : i >= n ? n - 1 : i]; };
  string d = "M" + pair(p[0]);
  for (int i = 0; i < (close ? n : n - 1); i++) {
    Pt a = at(i - 1), b = at(i), c = at(i + 1), e = at(i + 2);
    d += "C" + pair({b.x + (c.x - a.x) / 6, b.y + (c.y - a.y) / 6}) + " " +
         pair({c.x - (e.x - b.x) / 6, c.y - (e.y - b.y) / 6}) + " " + pair(c);
  }
  return close ? d + "Z" : d;
}
string discs(const std::vector<std::array<double, 3>>& c) {
  string d;
  for (auto [x, y, r] : c) {
    string a = "A" + num(r) + " " + num(r) + " 0 1 0 ";
    d += "M" + pair({x - r, y}) + a + pair({x + r, y}) + a + pair({x - r, y}) + "Z";
  }
  return d;
}
string sized(const char* d, double x, double y, double s) {
  string o;
  char cmd = 'M';
  for (int i = 0; *d;) {
    if (std::isalpha(static_cast<unsigned char>(*d))) {
      o += cmd = *d++, i = 0;
    } else if (*d == ' ') {
      d++;
    } else {
      char* end;
      double v = std::strtod(d, &end) * s;
      bool level = cmd == 'H' || cmd == 'h' || (cmd != 'V' && cmd != 'v' && i % 2 == 0);
      o += (i++ ? " " : "") +
           num(std::isupper(static_cast<unsigned char>(cmd)) ? v + (level ? x : y) : v);
      d = end;
    }
  }
  return o;
}
string shape(const string& d, const string& fill, double width, const string& more) {
  string s = "<path d=\"" + d + "\" fill=\"" + fill + "\"";
  if (width > 0)
    s += " stroke=\"" + ink::line + "\" stroke-width=\"" + num(width) +
         "\" stroke-linejoin=\"round\"";
  return s + (more.empty() ? "" : " " + more) + "/>";
}
string stroke(const string& d, const string& colour, double width, double opacity) {
  return "<path d=\"" + d + "\" fill=\"none\" stroke=\"" + colour + "\" stroke-width=\"" +
         num(width) + "\" stroke-linecap=\"round\" stroke-linejoin=\"round\"" +
         (opacity < 1 ? " stroke-opacity=\"" + std::to_string(opacity).substr(0, 4) + "\"" : "") +
         "/>";
}
string grad(const string& id, const std::vector<std::pair<double, string>>& stops, bool across) {
  string s = "<linearGradient id=\"" + id + "\"" + (across ? ">" : " x2=\"0\" y2=\"1\">");
  for (auto& [at, c] : stops)  // #rrggbbaa carries opacity
    s += "<stop offset=\"" + std::to_string(at).substr(0, 5) + "\" stop-color=\"" + c.substr(0, 7) +
         "\"" +
         (c.size() > 7
              ? " stop-opacity=\"" +
                    std::to_string(std::stoi(c.substr(7), nullptr, 16) / 255.0).substr(0, 5) + "\""
              : "") +
         "/>";
  return s + "</linearGradient>";
}
string glow(double x, double y, double rx, double ry, const string& id, double opacity) {
  return "<ellipse cx=\"" + num(x) + "\" cy=\"" + num(y) + "\" rx=\"" + num(rx) + "\" ry=\"" +
         num(ry) + "\" fill=\"url(#" + id + ")\" fill-opacity=\"" +
         std::to_string(opacity).substr(0, 4) + "\"/>";
}
string text(const string& t, double x, double y, double size, const string& fill,
            const string& edge) {
  return "<text x=\"" + num(x) + "\" y=\"" + num(y) +
         "\" font-family=\"LXGW WenKai\" font-weight=\"600\" text-anchor=\"middle\" font-size=\"" +
         num(size) + "\" fill=\"" + fill + "\" stroke=\"" + edge + "\" stroke-width=\"" +
         num(size / 9) + "\" paint-order=\"stroke\" stroke-linejoin=\"round\">" + t + "</text>";
}
string group(const string& body, double x, double y, double scale, double scaleY) {
  return "<g transform=\"translate(" + num(x) + "," + num(y) + ") scale(" + std::to_string(scale) +
         "," + std::to_string(scaleY ? scaleY : scale) + ")\">" + body + "</g>";
}
static string radial(const string& id, const string& c, double in, double mid) {
  auto stop = [&](const char* at, double o) {
    return "<stop offset=\"" + string(at) + "\" stop-color=\"" + c + "\" stop-opacity=\"" +
           std::to_string(o).substr(0, 5) + "\"/>";
  };
  return "<radialGradient id=\"" + id + "\">" + stop("0", in) + stop(".45", mid) +
         stop(".75", mid * .3) + stop("1", 0) + "</radialGradient>";
}
string svg(double w, double h, const string& body, double x, double y, double scale) {
  static const string shared =
      "<defs>" + radial("mist", ink::mist, .95, .55) + radial("white", "#fffaf0", 1, .72) +
      radial("warm", "#ffd98a", .95, .4) + radial("fire", "#ff9a3c", .9, .35) +
      radial("dark", "#120a0a", .6, .35) +
      grad("gold", {{0, "#fbe7a8"}, {.5, "#c9974a"}, {1, "#7a4f1f"}}) +
      grad("fall", {{0, "#fff0c030"}, {.5, "#80604000"}, {1, "#1a0c0650"}}) +
      grad("side", {{0, "#fff0c040"}, {.45, "#fff0c000"}, {1, "#1a0c0655"}}, true) + "</defs>";
  return "<svg xmlns=\"http://www.w3.org/2000/svg\" width=\"" + num(w * scale) + "\" height=\"" +
         num(h * scale) + "\" viewBox=\"" + num(x) + " " + num(y) + " " + num(w) + " " + num(h) +
         "\">" + shared + body + "</svg>";
}
}  // namespace places
