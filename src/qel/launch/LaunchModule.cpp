#include "host/Sdk.h"
#include "qel/launch/login/controller/LoginService.h"
#include "qel/launch/login/controller/LoginSystem.h"
#include "qel/launch/login/model/Login.h"
#include "qel/launch/login/view/LaunchPopups.h"
#include "qel/launch/login/view/LoginMediator.h"
#include "qel/launch/login/view/ServerListMediator.h"
#include "qel/utils/loading/CommonLoadingMediator.h"
#include "qel/utils/loading/LoadingMediator.h"
#include "vosk/ModuleRecord.h"

extern const ModuleRecord kLaunchModule =
    module("launch")
        .partOf("")
        .singletons<Login, LoginSystem, Sdk>()
        .classes<LoginService>()
        .view<AgreementMediator>("agreementView", "asset/ui/Agreement.csb")
        .view<AlertMediator>("loginAlertView", "asset/ui/Alert.csb")
        .view<ChangeLanguageMediator>("ChangeLanguageView", "asset/ui/ChangeLanguage.csb")
        .view<CommonLoadingMediator>("commonLoadingView")
        .view<CommonWebPopupMediator>("CommonWebPopup", "asset/ui/LoginAgreement.csb")
        .view<DownloadLanguagePopup>("DownloadLanguagePopup", "asset/ui/DownloadLanguage.csb")
        .view<LanguageLoadingMediator>("LanguageLoadingView", "asset/ui/LanguageLoading.csb")
        .view<LoadingMediator>("loadingView")
        .view<LoginMediator>("loginView", "asset/ui/Login.csb")
        .view<NewServerListMediator>("ServerListView", "asset/ui/ServerList.csb")
        .view<ServerAnnounceMediator>("serverAnnounceView", "asset/ui/ServerAnnounce.csb");
