#pragma once

#include "platform/core/Describe.h"

#include <string>
#include <vector>

/// A face that a figure can have, as the catalogue lists it.
struct FaceItem
{
	struct BlendShapeCombinations
	{
		std::string name;											// of the head's blend shape
		int weight = 0;												// 0 to 100
		DESCRIBE(BlendShapeCombinations, name, weight)
	};

	std::string _id;												// also that of its game item
	std::string previewImgId;										// path of the picture
	std::string defaultSkinId;										// the skin that comes with the face
	std::string eyeId;												// path of the eyes' material
	std::vector<std::string> tags;
	std::vector<std::string> itemNames;								// head gear and glasses that keep their shape on this face
	int noOfEyewear = 0;
	std::vector<BlendShapeCombinations> blendCombinations;

	DESCRIBE(FaceItem, _id, previewImgId, defaultSkinId, eyeId, tags, itemNames, noOfEyewear, blendCombinations)
};
