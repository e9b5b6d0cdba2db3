#include "qel/gameplay/lobby/guide/controller/GuideSystem.h"
#include "qel/gameplay/lobby/guide/view/GraphicTutorialsMediator.h"
#include "qel/gameplay/lobby/guide/view/GuideNoticeMediator.h"
#include "vosk/ModuleRecord.h"

extern const ModuleRecord kGuideModule =
    module("guide")
        .started<GuideSystem>()
        .view<GraphicTutorialsMediator>("GraphicTutorialsView", "asset/ui/story/tutorial.csb")
        .view<GuideNoticeMediator>("GuideNoticeView", "asset/ui/Alert.csb");
