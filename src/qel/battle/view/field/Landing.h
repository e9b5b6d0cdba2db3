#pragma once

class Node;

// A substitute comes down in a column of light onto the node's middle; its figure shows when the light has landed.
void playLanding(Node* place, Node* figure);
