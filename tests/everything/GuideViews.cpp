#include "tests/everything/ViewSamples.h"

namespace {

const ViewSample kTutorial("GraphicTutorialsView", Value::map({{"id", "AutoChess_GuidePic"}}));
const ViewSample kNotice("GuideNoticeView",
                         Value::map({{"title", "Rin"}, {"content", "Come back tomorrow for more."}}));

}  // namespace
