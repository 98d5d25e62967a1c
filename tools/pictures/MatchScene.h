#pragma once

/// The moment before a free kick in the first stadium, from the shipped bundles: what the game shows most of the time.
void BuildMatch();
