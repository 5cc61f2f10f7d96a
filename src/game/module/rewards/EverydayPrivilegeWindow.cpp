/*
 * Shows the offices as a table of rows. Opening the window only sends a request; the handler set
 * up in initialize() sorts what comes back and fills the table, so the rows change when an answer
 * arrives. Two of the columns run through leftOf(), which decides by the player's own
 * officialPower whether the remaining number may be read.
 */
#include "game/module/rewards/EverydayPrivilegeWindow.h"

#include "framework/util/StringUtil.h"
#include "game/common/managers/LocaleManager.h"
#include "game/common/model/PlayerModelLocator.h"
#include "game/constant/ApplicationCMD.h"

namespace {

PlayerModelLocator& player() { return PlayerModelLocator::instance(); }

// Only officials learn what is left.
std::string leftOf(const char* key, int left, int limit) {
  // The limit itself stays visible: without office, 3 left of 5 reads "?/5". A limit of 0 hides
  // nothing.
  const bool isSecret = player().officialPower == 0 && limit > 0;
  return StringUtil::substitute(localText(key),
                                (isSecret ? "?" : textOf(left)) + "/" + textOf(limit));
}

}  // namespace

void EverydayPrivilegeWindow::initialize() {
  using Office = PrivilegeInfoData;
  TabWindow::initialize();
  offices_ =
      add(table<Office>(470, {{"EverydayPrivilege.lblTag1", 224, &Office::officialName},
                              {"EverydayPrivilege.lblTag2", 224, &Office::charName},
                              {"EverydayPrivilege.lblTag3", 224,
                               [](const Office& office) {
                                 return leftOf("EverydayPrivilege.leftnum", office.officalTokenLeft,
                                               office.officalTokenLimit);
                               }},
                              {"EverydayPrivilege.lblTag4", 224,
                               [](const Office& office) {
                                 return leftOf("EverydayPrivilege.freenum", office.blocLeft,
                                               office.blocLimit);
                               }}}),
          {24, 10});
  always(ApplicationCMD::GC_RESP_DALIY_PRIVILEGE, [this](List<Office> offices, const std::string&) {
    // The highest officialId comes first, and equal ids keep the order in which they arrived. The
    // list is a parameter by value, so it can be sorted in place.
    std::ranges::stable_sort(offices, std::greater(),
                             [](const auto& office) { return office->officialId; });
    offices_->fill(offices);
  });
}

void EverydayPrivilegeWindow::onOpen() { OfficialCGMessage::CG_REQ_DAILY_PRIVILEGE(); }
