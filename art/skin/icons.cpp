#include <fontconfig/fontconfig.h>

#include <fstream>
#include <map>
#include <stdexcept>

#include "style.h"

namespace skin {
namespace {

std::map<std::string, std::string> icons;  // paths on a field of 512 by 512

}  // namespace

void useTools(const std::string& art) {
  const std::string fonts = art + "/fonts";
  if (!FcConfigAppFontAddDir(nullptr, reinterpret_cast<const FcChar8*>(fonts.c_str())))
    throw std::runtime_error("no fonts in " + fonts);
  std::ifstream file(art + "/icons.txt");
  for (std::string name, path; file >> name && std::getline(file, path);) icons[name] = path;
}

std::string glyph(const std::string& name, double x, double y, double size, Paint paint) {
  const auto path = icons.find(name);
  if (path == icons.end()) throw std::runtime_error("art/icons.txt has no " + name);
  const std::string shape = join("<path d='", path->second, "'/>");
  const auto layer = [&](const std::string& look) { return join("<g ", look, ">", shape, "</g>"); };
  const std::string id = "glyph-" + name;
  return at(x - size / 2, y - size / 2,
            join("<clipPath id='", id, "'>", shape, "</clipPath>",
                 layer(join("fill='", INK, "' stroke='", INK, "' stroke-width='", 1400 / size,
                            "' stroke-linejoin='round'")),
                 layer(join("fill='", paint, "'")), "<g clip-path='url(#", id, ")'>",
                 layer("fill='#4a1400' opacity='.5'"),
                 layer(join("fill='", paint, "' transform='translate(-9 -11)'")),
                 fill("M512 40V512H40z", "#5a1c00", .2), "</g>"),
            size / 512);
}

}  // namespace skin
