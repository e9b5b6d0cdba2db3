#include "qel/gameplay/player/playerInfo/controller/PlayerInfoSystem.h"

#include "qel/base/view/ViewEvents.h"
#include "qel/gameplay/player/playerInfo/service/PlayerInfoService.h"

void PlayerInfoSystem::tryEnterInfoView(std::string_view showType, std::string_view rid, const Value& extraData,
                                        Style style) {
  requestPlayerInfo(showType, rid, extraData,
                    whileAlive([this, showType = std::string(showType), style](const Value& info) {
                      dispatch(PopupEvent("playerInfoView", Value::map({{"showType", showType},
                                                                        {"info", info},
                                                                        {"hideMessBtn", style.hideMessBtn},
                                                                        {"btnBlackShow", style.btnBlackShow}})));
                    }));
}

void PlayerInfoSystem::requestPlayerInfo(std::string_view showType, std::string_view rid, const Value& extraData,
                                         Callback<void(const Value&)> callback) {
  Value params = extraData;
  params.set("showType", showType);
  params.set("rid", rid);
  _service->requestPlayerInfo(params, true, onSuccess(callback));
}
