#include "devtools/PlayedGame.h"

#include "avatar/articles/ArticleCatalogue.h"
#include "avatar/articles/OutfitData.h"
#include "avatar/figure/Mannequin.h"
#include "gameplay/defenders/Defender.h"
#include "platform/render/Renderer.h"

/// Who wears what in the real scenes.
using OutfitTest = PlayedGame;

static std::string MeshOf(Ref<SkinnedRenderer> inRenderer)			{ return inRenderer->pMesh().pName(); }

TEST_F(OutfitTest, TheWallIsATeamOfDifferentPeople)
{
	Scenario("wall_centre");
	std::set<std::string> shirts, heads;
	for (int i = 0; i < 8; ++i)										// enough that they can't be alike by chance
	{
		mRunner->Play("wall_centre");
		for (const Ref<Defender>& defender : Scenes::All<Defender>())
		{
			shirts.insert(MeshOf(defender->shirtRenderer));
			heads.insert(defender->faceRenderer->SharedMaterials().front().pName() + MeshOf(defender->headGearRenderer));
			EXPECT_EQ(defender->faceRenderer->SharedMaterials().front().pName().substr(0, 4), defender->limbs.front().limbObject->Get<Renderer>()->SharedMaterials().front().pName().substr(0, 4));
		}
	}
	EXPECT_EQ(shirts.size(), 1u);
	EXPECT_GT(heads.size(), 2u);
}

TEST_F(OutfitTest, AFreeKickCanBePlayedWithoutAnyArticle)
{
	ArticleCatalogue::Instance() = {};
	EXPECT_NE(mRunner->Play("wall_centre 0:0.5:0.2 0.2:0.56:0.62").verdict, "none");
}
