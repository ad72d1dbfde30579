#pragma once

// Every text that is seen now can be read: whole words and numbers, as many lines as there is room for, on the
// screen, and nothing lies half over it.
void ExpectTextsAreLegible();
