#include "qel/base/config/ConfigReader.h"
#include "tests/everything/ViewSamples.h"

namespace {

const ViewSample kNewSystem("NewSystemView", [](QelGame&) {
  return Value::map({{"systemData", ConfigReader::getRecordById("UnlockSystem", "Arena_System")}});
});

}  // namespace
