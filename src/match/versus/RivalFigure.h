#pragma once

#include "avatar/articles/Kit.h"
#include "framework/assets/ResourceTypes.h"

class PrototypeChallenger;
class PrototypePlayer;
class SceneObject;
class SkinnedRenderer;
enum class ArticleType;

/// The rival on the pitch: a figure with a face, a kit and a ball of its own. While it kicks it takes the player's place.
class RivalFigure : public Tracked
{
public:
	/// Looks as on his card, in a kit in which neither the player nor the wall plays.
	RivalFigure(const std::string& inName, const std::vector<Kit>& inKits);
	~RivalFigure();

	void	TakesKick(bool inTakes);
	Ref<PrototypeChallenger> BesidePlayer();						// the same figure for films; none without one

private:
	void	Dress(const std::string& inName, const std::vector<Kit>& inKits);
	void	Wear(ArticleType inType, const std::string& inId, Ref<SkinnedRenderer> inPart);
	void	OnBallLoaded(ResourceEvent inEvent, const std::string& inPath, const Asset& inBall);

	Ref<PrototypePlayer> mPlayer, mRival;
	Ref<SceneObject> mBall;
};
