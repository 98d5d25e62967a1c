/*
 * Reads a table of named poses from JSON, and mirrors a pose from one side of the figure to the
 * other. Each bone is looked up in the skeleton before its values are stored, so an unknown name
 * stops the reading.
 */
#include "Postures.h"

#include "RecipeFile.h"

#include <nlohmann/json.hpp>

#include <fstream>

using Json = nlohmann::ordered_json;

static Vec3 ReadVector(const Json& inJson)
{
	return {inJson.at(0).get<float>(), inJson.at(1).get<float>(), inJson.at(2).get<float>()};
}

static std::string OtherSide(std::string inName)
{
	// Swaps only the first mark, so "Bip001_R_Hand" becomes "Bip001_L_Hand". Bones without a mark
	// lie in the middle and keep their name.
	if (const size_t side = inName.find("_R_"); side != std::string::npos)
		inName[side + 1] = 'L';
	else if (const size_t other = inName.find("_L_"); other != std::string::npos)
		inName[other + 1] = 'R';
	return inName;
}

Posture Mirrored(const Posture& inPosture)
{
	Posture mirrored;
	// A mirror across x keeps the turn around x and reverses the other two, while a place only
	// changes its x.
	for (const auto& [bone, turn] : inPosture.mTurns)
		mirrored.mTurns[OtherSide(bone)] = {turn.x, -turn.y, -turn.z};
	for (const auto& [bone, place] : inPosture.mPlaces)
		mirrored.mPlaces[OtherSide(bone)] = {-place.x, place.y, place.z};
	return mirrored;
}

std::map<std::string, Posture> ReadPostures(const std::filesystem::path& inFile, const Skeleton& inSkeleton)
{
	std::map<std::string, Posture> postures;
	try
	{
		std::ifstream file(inFile);
		const Json table = Json::parse(file);
		for (const auto& [name, bones] : table.items())
		{
			// Made before its bones are read, so a pose without bones exists too.
			Posture& posture = postures[name];
			for (const auto& [bone, value] : bones.items())
			{
				if (inSkeleton.Find(bone) < 0)
					throw SourceError("pose " + name + ": no bone \"" + bone + '"');
				// A plain list is a turn. An object may hold a turn, a place or both, and without
				// a place Skeleton::Stand uses the bone's own offset.
				if (value.is_array())
					posture.mTurns[bone] = ReadVector(value);
				else
				{
					posture.mTurns[bone] = value.contains("rotation") ? ReadVector(value["rotation"]) : Vec3{};
					if (value.contains("position"))
						posture.mPlaces[bone] = ReadVector(value["position"]);
				}
			}
		}
	}
	catch (const std::exception& error)
	{
		throw SourceError(inFile.string() + ": " + error.what());
	}
	return postures;
}
