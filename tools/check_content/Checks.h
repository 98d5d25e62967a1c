#pragma once

#include "check_content/ContentWorld.h"

// Each check looks for one kind of fault. They need a `ContentWorld`.

/// Everything loads as in the game: classes, fields, references, handlers and asset paths are known.
void CheckLoading(const SourceTree& inSources, Faults& outFaults);
/// Paths that stand as plain texts in data lead somewhere, in the same spelling.
void CheckPaths(const SourceTree& inSources, Faults& outFaults);
/// What slides isn't put back by anchors.
void CheckScreens(const SourceTree& inSources, Faults& outFaults);
/// What waits to be touched has a shape.
void CheckTouching(const SourceTree& inSources, Faults& outFaults);
/// Meshes share one order of bones; figures have the parts and colliders that the game looks for by name.
void CheckFigures(const SourceTree& inSources, Faults& outFaults);
/// Clips, parameters and states that the game names exist; the strike meets the ball, and feet stay above the ground.
void CheckAnimation(const SourceTree& inSources, Faults& outFaults);
/// The zones tile the goal's mouth, misses lie beside them, and the camera frames every kick.
void CheckGoal(const SourceTree& inSources, Faults& outFaults);
/// Free kicks can be played from where they stand.
void CheckFreeKicks(const SourceTree& inSources, Faults& outFaults);
/// Levels and career matches can be won, and name free kicks that exist.
void CheckLevels(const SourceTree& inSources, Faults& outFaults);
/// The game knows all that stands in the loose files; what they offer has a name, exists and brings something.
void CheckRecords(const SourceTree& inSources, Faults& outFaults);
/// Tables of leagues, common values and texts are whole.
void CheckTables(const SourceTree& inSources, Faults& outFaults);
/// Every slot has an article; skins have faces, and faces only shapes that the head can take on.
void CheckCatalogue(const SourceTree& inSources, Faults& outFaults);
/// The standard typeface has all characters that the texts use, and costumes have names.
void CheckTexts(const SourceTree& inSources, Faults& outFaults);
/// Sounds that the game plays by name are there.
void CheckSounds(const SourceTree& inSources, Faults& outFaults);

void CheckAll(const SourceTree& inSources, Faults& outFaults);
