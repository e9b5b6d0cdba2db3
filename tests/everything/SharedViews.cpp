#include "dev/gallery/SharedSamples.h"
#include "tests/everything/ViewSamples.h"

namespace {

template <class Content>
ViewSample sampleOf(Content (*makeContent)()) {
  return {Content::kView, [makeContent](QelGame&) { return toPopupData(makeContent()); }};
}

const ViewSample kSharedSamples[] = {
    sampleOf(SharedSamples::makeVictory),
    sampleOf(SharedSamples::makeBeforeAfter),
    sampleOf(SharedSamples::makeBoards),
    sampleOf(SharedSamples::makeBuyTimes),
    sampleOf(SharedSamples::makeRankRewards),
    {"boxPreviewView", Value::map({{"rewards", SharedSamples::makeRewards(4)}, {"text", "Reach 60 to open it."}})},
};

}  // namespace
