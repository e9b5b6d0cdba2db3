#include "qel/rules/ServerProtocol.h"
#include "server/core/Call.h"
#include "server/core/Operations.h"

namespace {

// What has changed goes out with any answer.
Value answerNothing(Call&) { return {}; }

}  // namespace

extern const Operations kChangesOperations = Operations().on(ServerProtocol::kPlayerChanges, answerNothing);
