#pragma once

// From now on the simulated phone asks before each payment, as a real one does. For whoever plays in a window.
void askBeforePayments();
