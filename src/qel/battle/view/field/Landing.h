#pragma once

class Node;

// Shows how a substitute enters: a column of light comes down on the middle of `place`, and `figure` appears once the
// light has landed.
void playLanding(Node* place, Node* figure);
