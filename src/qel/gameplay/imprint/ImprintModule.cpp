#include "qel/gameplay/imprint/controller/NewSchoolImprintSystem.h"
#include "qel/gameplay/imprint/service/NewSchoolImprintService.h"
#include "qel/gameplay/reset/ResetId.h"
#include "vosk/ModuleRecord.h"

extern const ModuleRecord kImprintModule = module("imprint")
    .singletons<NewSchoolImprintSystem>()
    .classes<NewSchoolImprintService>()
    .playerParts<NewSchoolImprintSystem>({"player.schoolImprint"})
    .deletedParts<NewSchoolImprintSystem>({"player.schoolImprint"})
    .resets<NewSchoolImprintSystem>({ResetId::kSignetTipsReset});
