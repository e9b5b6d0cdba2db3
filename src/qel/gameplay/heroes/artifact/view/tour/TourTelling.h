#pragma once

#include "foundation/Value.h"

class ArtifactSystem;
class Node;
class ViewPart;

// Fills a card or a row with a tour, {`artifactId`, `eventId`, `optionId`, `rewards`, `kidUid`}. The place must have
// the nodes "head", "txt_line", "rewards" and "kid".
void showTour(ViewPart& screen, Node* place, const ArtifactSystem& artifacts, const Value& tour);
