#pragma once

#include "foundation/EventType.h"

// The feeding widget dispatches both when the player feeds an artifact, before the server is asked. `amount` is how
// many times the player has done that since the widget was last refreshed. The first event also has `cost`: item id to
// amount.
DEFINE_EVENT(EVT_ARTIFACTSENDPRESENT_ONCE);
DEFINE_EVENT(EVT_ARTIFACTSENDPRESENT_SUCC);

// Each of these is dispatched after its request has succeeded, when the artifact already has its new state.
DEFINE_EVENT(EVT_ARTIFACTEXPUP_SUCC);
DEFINE_EVENT(EVT_ARTIFACTPOINTUP_SUCC);  // {`artifactId`, `pointId`}
DEFINE_EVENT(EVT_ARTIFACT_UP);
DEFINE_EVENT(EVT_ARTIFACT_RSET_SUCC);
DEFINE_EVENT(EVT_ARTIFACTSOUL_SUCC);
// Dispatched when the server has refused a request that `ArtifactSystem` sends with `afterStep`, such as feeding an
// artifact.
DEFINE_EVENT(EVT_ARTIFACT_REFUSED);

// Dispatched when the player has picked another artifact of the list.
DEFINE_EVENT(EVT_CLICKARTIFACTBTN_SUCC);
// Asks the tip about one of an artifact's points to close.
DEFINE_EVENT(EVT_CLOSEARTIFACTTIP_SUCC);

// Dispatched when some of the player's kids have found a partner; `ArtifactSystem::takeNewDuos` returns which.
DEFINE_EVENT(EVT_ARTIFACTKID_ENGAGED);
// Dispatched when a list of other players' wishes has come from the server.
DEFINE_EVENT(EVT_ARTIFACTKID_WISHES);
