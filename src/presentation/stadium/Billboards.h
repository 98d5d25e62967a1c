#pragma once

#include "platform/data/DataAsset.h"
#include "platform/render/Renderer.h"

/// The pictures for advertising boards.
class BillboardConfig : public DataAsset
{
public:
	std::vector<AssetOf<Texture>> textures;
	bool oneAdAtATime = false;										// a note for authors

	AssetOf<Texture> RandomTexture() const;

	DESCRIBE(BillboardConfig, textures, oneAdAtATime)
};

/// Changes the pictures of advertising boards. All cyclers share the pictures and go on where the last one stopped, so that
/// neighbours differ.
class BillboardCycler : public Component
{
public:
	enum class Mode { RandomEverytime, RandomRepeatingPattern, PreconfigPattern };

	struct BillboardAdGroup											// shows one picture
	{
		std::vector<Ref<Renderer>> billboards;
		DESCRIBE(BillboardAdGroup, billboards)
	};

	static Event<BillboardCycler&>& OnStart();
	static Event<BillboardCycler&>& OnDestroyed();
	static std::vector<AssetOf<Texture>>& pattern();
	static int& lastIndex();

	void FinishStarting();											// begins, once the pictures are there
	void CycleBillboards();											// to the next ones

	std::vector<BillboardAdGroup> billboardGroups;
	std::string shaderTexName = "_MainTex";
	int materialIndex = 0;
	Mode mode = Mode::RandomRepeatingPattern;
	AssetOf<BillboardConfig> _Config;								// begins at once with these pictures, and goes on with each free kick

	DESCRIBE(BillboardCycler, billboardGroups, shaderTexName, materialIndex, AS_NAME(mode), _Config, METHOD(FinishStarting), METHOD(CycleBillboards))

protected:
	void Started() override;
	void Destroyed() override										{ OnDestroyed()(*this); }

private:
	void GeneratePattern();
	void Show(Material& ioMaterial, const AssetOf<Texture>& inTexture) const;
	AssetOf<Texture> GetNextTexture();
	int GenerateNextIndex();
	void HandleOnScenarioStart(const std::string&, bool)			{ CycleBillboards(); }
};
