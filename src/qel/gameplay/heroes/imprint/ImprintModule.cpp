#include "qel/gameplay/heroes/imprint/controller/ImprintGuideConditions.h"
#include "qel/gameplay/heroes/imprint/controller/NewSchoolImprintSystem.h"
#include "qel/gameplay/heroes/imprint/model/SchoolImprint.h"
#include "qel/gameplay/heroes/imprint/service/NewSchoolImprintService.h"
#include "qel/gameplay/heroes/imprint/view/ImprintAddMediator.h"
#include "qel/gameplay/heroes/imprint/view/ImprintHandlingMediator.h"
#include "qel/gameplay/heroes/imprint/view/ImprintUpMediator.h"
#include "qel/gameplay/heroes/imprint/view/NewSchoolImprintMediator.h"
#include "qel/gameplay/heroes/imprint/view/SchoolChordMediator.h"
#include "qel/gameplay/heroes/imprint/view/SchoolImprintStrengMediator.h"
#include "qel/gameplay/player/reset/ResetId.h"
#include "vosk/ModuleRecord.h"

extern const ModuleRecord kImprintModule =
    module("imprint")
        .singletons<NewSchoolImprintSystem, SchoolImprint>()
        .classes<NewSchoolImprintService>()
        .started<ImprintGuideConditions>()
        .playerParts<NewSchoolImprintSystem>({"player.schoolImprint"})
        .deletedParts<NewSchoolImprintSystem>({"player.schoolImprint"})
        .resets<NewSchoolImprintSystem>({ResetId::kSignetTipsReset})
        .view<NewSchoolImprintMediator>("NewSchoolImprintView", "asset/ui/imprint/main.csb")
        .linked("SchoolLab_System")
        .view<ImprintAddMediator>("ImprintAddView", "asset/ui/imprint/add.csb")
        .view<ImprintHandlingMediator>("ImprintHandlingView", "asset/ui/imprint/handling.csb")
        .view<SchoolImprintStrengMediator>("SchoolImprintStrengView", "asset/ui/imprint/strengthen.csb")
        .view<ImprintUpMediator>("ImprintUpView", BeforeAfterMediator::kLayout)
        .view<SchoolChordMediator>("SchoolChordView", "asset/ui/imprint/chord.csb");
