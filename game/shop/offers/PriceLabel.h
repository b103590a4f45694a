#pragma once

class CText;

// Lets a label say what a product costs. Until that is known it says so, and looks again now and then.
void showPriceOn(CText* label, int product);
