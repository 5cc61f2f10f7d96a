/*
 * Draws a board from plain lines of text, so that none of this depends on the record type. The
 * Table template turns records into lines and hands them to showLines, while setHeads builds the
 * title bar, the list and the label for an empty board. setHeads has to run before setHeight,
 * reset or showLines, which use what it makes. The list's rows are reused for changing lines, so a
 * row's show sets every part anew.
 */
#include "game/component/common/Table.h"

#include "game/common/ColorUtil.h"
#include "game/common/managers/LocaleManager.h"
#include "game/common/managers/StyleManager.h"
#include "game/common/resource/ResourcePath.h"
#include "game/component/GIcon.h"

namespace {

constexpr float HEAD = 40, MARGIN = 4;
constexpr Point MEDAL{43, 41};

float widthOf(const std::vector<TableHead>& heads) {
  float width = 0;
  for (const TableHead& head : heads) width += head.width;
  return width;
}

}  // namespace

class TableView::Row final : public GListItemRenderer<Line> {
 public:
  Row(std::vector<TableHead> heads, TableStyle style) : heads_(std::move(heads)), style_(style) {}

 protected:
  void initialize() override;
  void show(Line* line) override;

 private:
  std::vector<TableHead> heads_;
  TableStyle style_;
  Ptr<Node> dark_, light_, own_;
  Ptr<GIcon> medal_;
  Ptr<GLabel> across_;
  std::vector<Ptr<GLabel>> cells_;
};

// Needs at least one head, since the medal is placed in the first column. The backgrounds are
// added first and so lie below the texts.
void TableView::Row::initialize() {
  GListItemRenderer::initialize();
  const Point size{widthOf(heads_), style_.row};
  dark_ = add(image("4/gz_cunse_di", size));
  light_ = add(image("4/gz_cunse_di2", size));
  own_ = add(image("item_selected", size));
  // A column 92 wide gives a text 84 wide, 4 in from each side.
  const auto write = [&](float x, float width) {
    const auto made =
        add(label("black-20", "", {.align = Align::Center, .maxWidth = width - 2 * MARGIN}),
            {x + MARGIN, 0});
    made->setShrinks(true);
    return made;
  };
  float x = 0;
  for (const TableHead& head : heads_) {
    cells_.push_back(write(x, head.width));
    x += head.width;
  }
  across_ = write(0, size.x);
  // For a first column of 92 and a row of 42, the medal stands at x 24 (24.5 cut off) and y 0.
  // Whole numbers keep it off half pixels.
  medal_ = add(make<GIcon>(MEDAL), {std::trunc((heads_.front().width - MEDAL.x) / 2),
                                    std::trunc((size.y - MEDAL.y) / 2)});
}

void TableView::Row::show(Line* line) {
  // With DarkFirst, index 0 is dark and 1 light; with LightFirst both comparisons turn round. A
  // row without a line shows neither background.
  const bool isEven = index() % 2 == 0,
             isDark = isEven == (style_.stripes == TableStyle::Stripes::DarkFirst);
  dark_->setVisible(line && isDark);
  light_->setVisible(line && !isDark);
  own_->setVisible(line && line->isOwn);
  const bool hasMedal = line && line->medal >= 1 && line->medal <= 3,
             isAcross = line && !line->across.empty();
  medal_->setSource(hasMedal ? ResourcePath::getKillRankImage(textOf(line->medal)) : "");
  // The height is known only once the text is set, so each cell is centred after that.
  const auto say = [this](GLabel& cell, const std::string& text) {
    cell.setText(text);
    cell.setY(std::trunc((style_.row - cell.height()) / 2));
  };
  say(*across_, isAcross ? line->across : "");
  for (std::size_t i = 0; i < cells_.size(); ++i) {
    // A medal replaces only the first cell, an across text all cells. Otherwise the line must have
    // a cell for each head, as Table::fill provides.
    const bool isHidden = !line || isAcross || (i == 0 && hasMedal);
    say(*cells_[i], isHidden ? "" : line->cells[i]);
  }
}

// Starts afresh: the old list goes with its rows, so the board has to be filled again afterwards.
void TableView::setHeads(std::vector<TableHead> heads) {
  removeAll();
  const float width = widthOf(heads);
  const bool hasHeads = style_.heads == TableStyle::Heads::Shown;
  if (hasHeads) add(image("zy_biaoti", {width, HEAD}));
  float x = 0;
  for (const TableHead& head : heads) {
    if (!hasHeads) break;
    const auto title = add(
        label("black-20", localText(head.key),
              {.color = ColorUtil::LABEL_TITLE, .align = Align::Center, .maxWidth = head.width}),
        {x, 6});
    title->setShrinks(true);
    x += head.width;
  }
  rows_ = make<GList<Row>>();
  // The heads are captured by value, so that rows made after this call still have them.
  rows_->setRows([heads, style = style_] { return make<Row>(heads, style); }, vertical());
  rows_->setSelects(ListView::Selects::Nothing);
  rows_->setWidth(width);
  add(rows_, {0, hasHeads ? HEAD : 0});
  nothing_ = add(label("black-20", localText("common.nothingYet"),
                       {.align = Align::Center, .maxWidth = width}));
  nothing_->setVisible(false);
  // Applies the stored height to the new list and label, which the constructor couldn't do yet.
  setHeight(height_);
}

// The height counts the heads: 420 leaves 380 for the rows below a bar of 40.
void TableView::setHeight(float height) {
  height_ = height;
  rows_->setHeight(height - rows_->y());
  nothing_->setY(std::trunc(rows_->y() + (rows_->height() - nothing_->height()) / 2));
}

void TableView::reset() {
  showLines({});
  // Has to follow showLines, which shows this label whenever there are no lines.
  nothing_->setVisible(false);
}

void TableView::showLines(std::vector<Line> lines, const std::string& about) {
  nothing_->setVisible(lines.empty());
  // With several own lines, the first one is brought into sight.
  const auto own = std::ranges::find_if(lines, &Line::isOwn);
  const int index = own == lines.end() ? -1 : static_cast<int>(own - lines.begin());
  rows_->fill(lines, Select::None, about);
  // Remembers whether this filling has an own line. Without one now or before, the scroll position
  // isn't touched here.
  const bool wasOwn = std::exchange(hasOwn_, index >= 0);
  if (hasOwn_) rows_->showIndex(index);
  if (wasOwn && !hasOwn_) rows_->setScrollPosition({});  // the player hasn't scrolled there himself
}
