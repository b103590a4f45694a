#pragma once

class Label;
class Node;

// The label of a text widget, or the node itself when it is a label; else null.
Label* labelOf(Node* node);
