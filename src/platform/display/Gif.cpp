#include "platform/display/Gif.h"

#include <gif_lib.h>

#include <algorithm>
#include <cstring>
#include <span>

namespace {

class GifReader {
 public:
  explicit GifReader(std::string_view bytes) : rest_(bytes), file_(DGifOpen(this, &take, nullptr)) {}
  GifReader(const GifReader&) = delete;
  GifReader& operator=(const GifReader&) = delete;
  ~GifReader() {
    if (file_) DGifCloseFile(file_, nullptr);
  }

  std::vector<TimedBitmap> read(std::size_t most) {
    std::vector<TimedBitmap> frames;
    if (!file_ || !isPictureSize(file_->SWidth, file_->SHeight)) return frames;
    canvas_ = {file_->SWidth, file_->SHeight, {}};
    canvas_.pixels.resize(static_cast<std::size_t>(canvas_.width) * canvas_.height);
    most = std::min(most, LARGEST_AREA / canvas_.pixels.size());
    GifRecordType kind{};
    while (frames.size() < most && DGifGetRecordType(file_, &kind) == GIF_OK) {
      if (kind == EXTENSION_RECORD_TYPE) {
        if (!readExtension()) break;
      } else if (kind == IMAGE_DESC_RECORD_TYPE) {
        const Bitmap before = control_.DisposalMode == DISPOSE_PREVIOUS ? canvas_ : Bitmap{};
        if (!drawFrame()) break;
        constexpr int LEAST = 20, USUAL = 100;  // as browsers have it
        const int time = control_.DelayTime * 10;
        frames.push_back({canvas_, time < LEAST ? USUAL : time});
        if (before) canvas_ = before;
        if (control_.DisposalMode == DISPOSE_BACKGROUND) clearFrame();
        control_ = NO_CONTROL;
      } else {
        break;
      }
    }
    return frames;
  }

 private:
  static constexpr GraphicsControlBlock NO_CONTROL{DISPOSAL_UNSPECIFIED, false, 0,
                                                   NO_TRANSPARENT_COLOR};

  static int take(GifFileType* file, GifByteType* to, int size) {
    std::string_view& rest = static_cast<GifReader*>(file->UserData)->rest_;
    const std::size_t taken = std::min(rest.size(), static_cast<std::size_t>(size));
    std::memcpy(to, rest.data(), taken);
    rest.remove_prefix(taken);
    return static_cast<int>(taken);
  }

  bool readExtension() {
    int code = 0;
    GifByteType* block = nullptr;
    if (DGifGetExtension(file_, &code, &block) != GIF_OK) return false;
    while (block) {  // its first byte is its length
      if (code == GRAPHICS_EXT_FUNC_CODE) DGifExtensionToGCB(block[0], block + 1, &control_);
      if (DGifGetExtensionNext(file_, &block) != GIF_OK) return false;
    }
    return true;
  }

  bool drawFrame() {
    if (DGifGetImageDesc(file_) != GIF_OK) return false;
    const GifImageDesc& frame = file_->Image;
    const ColorMapObject* colors = frame.ColorMap ? frame.ColorMap : file_->SColorMap;
    if (!colors || !isPictureSize(frame.Width, frame.Height)) return false;
    std::vector<GifPixelType> row(static_cast<std::size_t>(frame.Width));
    struct Pass {
      int first, step;
    };
    constexpr Pass WHOLE[] = {{0, 1}}, INTERLACED[] = {{0, 8}, {4, 8}, {2, 4}, {1, 2}};
    for (const auto& [first, step] :
         frame.Interlace ? std::span<const Pass>(INTERLACED) : std::span<const Pass>(WHOLE)) {
      for (int y = first; y < frame.Height; y += step) {
        if (DGifGetLine(file_, row.data(), frame.Width) != GIF_OK) return false;
        if (frame.Top + y < canvas_.height) drawRow(row, frame.Left, frame.Top + y, *colors);
      }
    }
    return true;
  }

  void drawRow(const std::vector<GifPixelType>& row, int left, int y, const ColorMapObject& colors) {
    const int width = std::min(static_cast<int>(row.size()), canvas_.width - left);
    for (int x = 0; x < width; ++x) {
      const int index = row[static_cast<std::size_t>(x)];
      if (index == control_.TransparentColor || index >= colors.ColorCount) continue;
      const GifColorType& color = colors.Colors[index];
      canvas_.at(left + x, y) = 0xff000000u | static_cast<std::uint32_t>(color.Blue) << 16 |
                                static_cast<std::uint32_t>(color.Green) << 8 | color.Red;
    }
  }

  void clearFrame() {
    const GifImageDesc& frame = file_->Image;
    const int right = std::min(frame.Left + frame.Width, canvas_.width),
              bottom = std::min(frame.Top + frame.Height, canvas_.height);
    for (int y = frame.Top; y < bottom; ++y) {
      for (int x = frame.Left; x < right; ++x) canvas_.at(x, y) = 0;
    }
  }

  std::string_view rest_;
  GifFileType* file_;
  Bitmap canvas_;
  GraphicsControlBlock control_ = NO_CONTROL;
};

}  // namespace

std::vector<TimedBitmap> readGif(std::string_view bytes, std::size_t most) {
  return GifReader(bytes).read(most);
}
