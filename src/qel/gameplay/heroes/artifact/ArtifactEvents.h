#pragma once

#include "foundation/EventType.h"

// From the feeding widget, after each feed: {`amount`: the feeds since it was built, `cost`: item id to amount}.
DEFINE_EVENT(EVT_ARTIFACTSENDPRESENT_ONCE);
DEFINE_EVENT(EVT_ARTIFACTSENDPRESENT_SUCC);  // {`amount`}

// The artifact holds its new state by then.
DEFINE_EVENT(EVT_ARTIFACTEXPUP_SUCC);
DEFINE_EVENT(EVT_ARTIFACTPOINTUP_SUCC);  // {`artifactId`, `pointId`}
DEFINE_EVENT(EVT_ARTIFACT_UP);
DEFINE_EVENT(EVT_ARTIFACT_RSET_SUCC);
DEFINE_EVENT(EVT_ARTIFACTSOUL_SUCC);
// The server has said no to a step.
DEFINE_EVENT(EVT_ARTIFACT_REFUSED);

// The player has picked another artifact of the list.
DEFINE_EVENT(EVT_CLICKARTIFACTBTN_SUCC);
DEFINE_EVENT(EVT_CLOSEARTIFACTTIP_SUCC);

// New duos wait to be shown: `ArtifactSystem::takeNewDuos`.
DEFINE_EVENT(EVT_ARTIFACTKID_ENGAGED);
// A list of other players' wishes has come.
DEFINE_EVENT(EVT_ARTIFACTKID_WISHES);
