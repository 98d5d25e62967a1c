#include "sounds/Layer.h"

#include <gtest/gtest.h>

#include <cstring>

TEST(SoundTest, AShortLoopBeginsWithItsFirstNote)
{
	SoundRecipe recipe;
	recipe._Length = 0.4f;
	recipe._Loop = true;
	Layer note;
	note._Fade = 0.1f;
	note._Again = {0.2f};
	recipe._Layers = {note};
	const std::vector<uint8_t> wav = recipe.Make();

	constexpr size_t cHead = 44, cHalf = cRate / 5;
	ASSERT_EQ(wav.size(), cHead + 2 * cHalf * sizeof(int16_t));
	int16_t loudest[2] = {};
	for (size_t i = 0; i < 2 * cHalf; ++i)
	{
		int16_t sample;
		std::memcpy(&sample, &wav[cHead + i * sizeof(sample)], sizeof(sample));
		loudest[i / cHalf] = std::max(loudest[i / cHalf], sample);
	}
	EXPECT_NEAR(loudest[0], loudest[1], loudest[1] / 10);
}
