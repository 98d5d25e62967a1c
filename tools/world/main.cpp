/*
 * Reads a recipe file and makes the assets it lists. RunMaker hands over the path and the
 * collection; each entry's kind picks a recipe type, whose object is filled from the fields and
 * then adds its results to that one collection, in the order of the list.
 */
#include "common/Maker.h"
#include "common/Source.h"
#include "world/MapLand.h"
#include "world/Props.h"
#include "world/Recipes.h"
#include "world/Stadium.h"
#include "world/Targets.h"

/// A recipe is a list of things, each with the name of its kind: {"ball": {...}}.
int main(int inCount, char** inArguments)
{
	return RunMaker(inCount, inArguments, [](const std::filesystem::path& inRecipe, MadeAssets& outAssets) {
		const auto make = [&]<class Recipe>(const Source& inFields, Recipe inThing) {
			inFields.Into(inThing);
			inThing.Make(outAssets);
		};
		const Source things = Source::Read(inRecipe);
		for (size_t i = 0; i < things.Size(); ++i)
		{
			// Key(0) and [0] below rely on there being exactly one entry.
			if (things[i].pKind() != Source::Kind::Map || things[i].Size() != 1)
				things[i].Fail("expected one thing, such as {\"ball\": {...}}");
			const std::string& kind = things[i].Key(0);
			const Source& fields = things[i][0];
			// Names must match exactly, and an unknown one fails. Props start with a path besides
			// their fields: props.svg in the folder of the recipe.
			if (kind == "ball")
				make(fields, BallRecipe{});
			else if (kind == "ice")
				make(fields, IceRecipe{});
			else if (kind == "coast")
				make(fields, CoastRecipe{});
			else if (kind == "curveCone")
				make(fields, CurveConeRecipe{});
			else if (kind == "goal")
				make(fields, GoalRecipe{});
			else if (kind == "land")
				make(fields, LandRecipe{});
			else if (kind == "lockerRoom")
				make(fields, LockerRoomRecipe{});
			else if (kind == "mapPieces")
				make(fields, MapPiecesRecipe{});
			else if (kind == "props")
				make(fields, PropsRecipe{(inRecipe.parent_path() / "props.svg").string()});
			else if (kind == "stadium")
				make(fields, StadiumRecipe{});
			else if (kind == "targets")
				make(fields, TargetsRecipe{});
			else
				fields.Fail("unknown kind of thing \"" + kind + "\"");
		}
	});
}
