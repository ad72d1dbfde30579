#pragma once

// Checks that all visible texts can be read: that words and numbers don't wrap, and that no text leaves its
// area or the screen, is cut off at a side, or is partly covered.
void ExpectTextsAreLegible();
