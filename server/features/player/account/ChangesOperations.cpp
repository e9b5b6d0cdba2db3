#include "qel/rules/ServerProtocol.h"
#include "server/core/Call.h"
#include "server/core/Operations.h"

namespace {

// The player's changes go out with any answer, so this one needs no data.
Value answerNothing(Call&) { return {}; }

}  // namespace

extern const Operations kChangesOperations = Operations().on(ServerProtocol::kPlayerChanges, answerNothing);
