#include "foundation/Json.h"
#include "tests/everything/ViewSamples.h"

namespace {

const Value kInlaidSlot =
    parseJson(R"({"type":"1","schoolId":"Frost","slotId":"Frost_1","posIndex":1,"schoolIndex":2,"uid":"7"})");

const ViewSample kImprintAdd("ImprintAddView", kInlaidSlot);
const ViewSample kImprintHandling("ImprintHandlingView", kInlaidSlot);
const ViewSample kImprintStrengthening("SchoolImprintStrengView", Value::map({{"schoolIndex", 2}, {"slotIndex", 6}}));
const ViewSample kImprintUp("ImprintUpView", parseJson(R"({"oldSlotInfo":{"id":"Signet_Balance","level":4},
                                                           "newSlotInfo":{"id":"Signet_Balance","level":6}})"));
const ViewSample kSchoolChord("SchoolChordView", Value::map({{"schoolIndex", 2}}));

}  // namespace
