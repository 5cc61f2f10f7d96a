#include "framework/logger/Log.h"
#include "framework/model/Data.h"
#include "framework/util/LoaderUtil.h"
#include "framework/util/StringUtil.h"
#include "game/common/managers/HelpManager.h"
#include "game/common/managers/Leisure.h"
#include "game/common/managers/LocaleManager.h"
#include "game/common/managers/LoginManager.h"
#include "game/common/managers/TipManager.h"
#include "game/common/managers/UIFaceManager.h"
#include "game/common/managers/WindowManager.h"
#include "game/common/model/ChatModelLocator.h"
#include "game/common/model/LoginModelLocator.h"
#include "game/common/model/PlayerModelLocator.h"
#include "game/common/model/WorldModelLocator.h"
#include "game/common/openings/WebPage.h"
#include "game/component/common/Payment.h"
#include "game/constant/ApplicationCMD.h"
#include "game/constant/ConsumeType.h"
#include "game/constant/WindowType.h"
#include "game/net/MessageManager.h"
#include "game/net/TCPService.h"
#include "game/net/protocol/Common.h"
#include "platform/data/Text.h"

namespace {

constexpr auto ALERT_ERROR = AlertType::ALERT_ERROR;

PlayerModelLocator& player() { return PlayerModelLocator::instance(); }
void tellOutcome(const char* outcome, int kind) {
  const std::string name = outcome + std::to_string(kind);
  NResponder::dispatch(Event<>(name.c_str()));
}

std::string question(int kind, const List<int>& parameters, int cost, int currency,
                     const std::string& extraInfo) {
  std::vector<std::string> values{textOf(cost)};
  if (kind == ConsumeType::PA_TA_BUY_STREING) {
    values.push_back(textOf(player().towerPowerBuyAmount));
  } else if (kind == ConsumeType::DRILL_ADD_EXP) {
    values.push_back(parameters.size() == 1 ? "1" : parameters.size() == 2 ? "10" : "0");
  } else if (kind == ConsumeType::MONEY_TREE_WATER) {
    values.push_back(textOf(std::exchange(player().moneyTreeCost, 0)));
  } else {
    values.push_back(lowerCase(CapitalType::getName(currency)));
  }
  const std::string own = StringUtil::fill(localText("consume.type" + textOf(kind)), values);
  return Data::parse(extraInfo).text("desc", own);
}

bool alwaysAsks(int kind) {
  return kind == ConsumeType::EXPEDITION_RESET || kind == ConsumeType::PERSONAL_TOKEN ||
         kind == ConsumeType::CROSS_ROAD_REWARD || kind == ConsumeType::ADORN_DISASSEMBLE ||
         kind == ConsumeType::MERCHANT_LEVELUP;
}

}  // namespace

void CommonHandler::GC_PING(int clientTimestamp, int serverTimestamp, const std::string&) {
  NResponder::dispatch(ApplicationCMD::PING, clientTimestamp, serverTimestamp);
}

void CommonHandler::GC_SYSTEM_MESSAGE(const std::string& content, int color, int showType,
                                      const std::string& extraInfo) {
  Log::error(nullptr, content);
  if (content.empty()) return;
  switch (showType) {
    case 1:
      return TipManager::bubble(content, nullptr,
                                {.color = rgb(static_cast<std::uint32_t>(color))});
    case 2:
      return ChatModelLocator::instance().addChatMessage(
          {.content = content, .scope = ChatScope::SYSTEM}, extraInfo);
    case 3:
      return TipManager::bubble(content, nullptr, {.color = rgb(0xff0000)});
    case 4:
      return NResponder::dispatch(ApplicationCMD::ADD_ANNOUNCE, content);
    case 5:
      whenAnswered([content] { TipManager::tell(content); });
  }
}

void CommonHandler::GC_SYSTEM_NOTICE(const std::string& content, int, int, const std::string&) {
  Log::log(nullptr, content);
}

// The price of an action that the player asked for: whoever asked hears whether it is paid.
void CommonHandler::GC_CONSUME_COST(int kind, const List<int>& parameters, int cost,
                                    const std::string& extraInfo) {
  const auto purchase = Purchase::priced(kind, parameters);
  const auto decided = [=](bool isPaid) {
    tellOutcome(isPaid ? "GC_CONSUME_COST_OK" : "GC_CONSUME_COST_CANCEL", kind);
    purchase->decided(isPaid);
  };
  const auto cancel = [=] { decided(false); };
  const auto confirm = [=] {
    const bool isThere = purchase->isStillThere();
    if (!isThere) TipManager::bubble(localText("consume.changed"));
    decided(isThere && CapitalType::haveEnough(purchase->currency(), cost) &&
            CommonCGMessage::CG_CONFIRM_CONSUME(kind, parameters));
  };
  const std::string asked = question(kind, parameters, cost, purchase->currency(), extraInfo);
  const int alertID = alwaysAsks(kind) ? ALERT_ERROR : AlertType::ALERT_CONSUME;
  const AlertButton yes{localText("common.confirm"), confirm},
      no{localText("common.cancel"), cancel};
  if (cost <= 0 || !TipManager::alert(alertID, asked, yes, no)) confirm();
}

void CommonHandler::GC_POP_MESSAGE(const List<GameNoticeData>& notices, int isPop,
                                   const std::string&) {
  auto& model = LoginModelLocator::instance();
  model.notices = notices;
  std::ranges::stable_sort(model.notices, {}, [](const auto& notice) { return notice->orderNum; });
  if (isPop != 0) model.dataEventtip = model.notices;
  NResponder::dispatch(ApplicationCMD::EXECUTE_TUTORIAL);
}

void CommonHandler::GC_WEBURL_RESPONSE(const std::string& url, const std::string& extraInfo) {
  if (!TCPService::takeAnswer(MessageType::CG_REQUEST_WEBURL)) {
    return Log::error(nullptr, "nobody asked for this page: " + url);
  }
  const bool outside = Data::parse(extraInfo).integer("openType") == 1;
  outside ? WebUtil::getURL(url) : UIFaceManager::showWebPage({.url = url});
}

void CommonHandler::GC_ALERT_BOX(const CommonGCMessage::GC_ALERT_BOX& box) {
  const auto opens = [&](int window) {
    return AlertButton{box.mainButtontText, [window] { WindowManager::setCurrentWindow(window); }};
  };
  const auto ask = [&](AlertButton accept) {
    whenAnswered(
        [text = box.alertContent, accept = std::move(accept)] { TipManager::ask(text, accept); });
  };
  switch (box.alertType) {
    case 1:  // an offer, for which nobody has asked
      return whenAtLeisure([text = box.alertContent, label = box.mainButtontText] {
        TipManager::ask(text, {label, [] {
                                 LoginManager::checkQuickUser(
                                     localText("login.quickUserTipTwo"), [] {
                                       WindowManager::setCurrentWindow(WindowType::WINDOW_RECHARGE);
                                     });
                               }});
      });
    case 2:
      return ask({box.mainButtontText, nullptr});
    case 3:
      MessageManager::instance().expectClose();
      TipManager::tell(box.alertContent);
      return;
    case 4: {
      auto& world = WorldModelLocator::instance();
      world.activityMsg = box.alertContent;
      world.activityBtnLabel = box.mainButtontText;
      world.activityUrl = box.parameter;
      player().outActivity_OpenEbale = true;
      return;
    }
    case 5:
      ask(opens(WindowType::WINDOW_SACRIFICE));
  }
}

void CommonHandler::GC_SYS_CONST(const List<int>& integers, const List<std::string>&,
                                 const std::string&) {
  player().chatWorldCost = integers.empty() ? 0 : integers[0];
  player().slaveExtraWorkCost = integers.size() < 2 ? 0 : integers[1];
}

void CommonHandler::GC_GET_HELP_INFO(int id, const List<std::string>& helps, const std::string&) {
  HelpManager::showHelpMessage(id, helps);
}
