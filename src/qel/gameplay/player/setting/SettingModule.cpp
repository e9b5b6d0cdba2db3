#include "qel/base/systems/LoginTurn.h"
#include "qel/gameplay/player/setting/controller/SettingSystem.h"
#include "qel/gameplay/player/setting/service/SettingService.h"
#include "qel/gameplay/player/setting/view/ChooseMediators.h"
#include "qel/gameplay/player/setting/view/DeviceMediators.h"
#include "qel/gameplay/player/setting/view/SettingMediator.h"
#include "qel/gameplay/player/setting/view/TypingMediators.h"
#include "vosk/ModuleRecord.h"

extern const ModuleRecord kSettingModule =
    module("setting")
        .singletons<SettingSystem>()
        .loginParts<SettingSystem>({"player.rid"})
        .playerParts<SettingSystem>({"player.headFrames", "player.playerBackground", "player.hasAllBackgrounds"})
        .startsAfterLogin<SettingSystem>()
        .inTurn(LoginTurn::kSetting)
        .classes<SettingService>()
        .pushes<SettingSystem>()
        .view<BugFeedbackMediator>("bugFeedbackView", "asset/ui/BugFeedback.csb")
        .linked()
        .view<CDKeyMediator>("cdKeyView", "asset/ui/CDKey.csb")
        .linked()
        .view<ChangeBackgroundMediator>("changeBackgroundView", "asset/ui/ChangeBackground.csb")
        .view<ChangeHeadMediator>("changeHeadView", "asset/ui/ChangeHead.csb")
        .view<ChangeNameMediator>("changeNameView", "asset/ui/ChangeName.csb")
        .view<ChangeUIMediator>("ChangeUIView", "asset/ui/ChangeUI.csb")
        .view<DownloadMediator>("downloadView", "asset/ui/Download.csb")
        .view<SettingDownloadPopup>("SettingDownloadPopup", "asset/ui/DownloadLanguage.csb")
        .view<SettingMediator>("settingView", "asset/ui/Setting.csb")
        .linked();
