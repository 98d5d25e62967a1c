#pragma once

#include "platform/scene/Component.h"
#include "platform/core/Value.h"

enum class GameMode { Singleplayer, RealTimeMultiplayer, TurnbasedMultiplayer, KOTournament };

/// Says which kind of game a scene is for. The first one of a scene counts.
class GameManager : public Component
{
public:
	static Ref<GameManager> Instance();								// or none
	static GameMode CurrentMode();

	GameMode Mode{};

	DESCRIBE(GameManager, AS_NAME(Mode))

protected:
	void	Created() override;
};

/// What runs a game in a room.
struct IGameManager
{
	virtual ~IGameManager() = default;
	virtual const Value::Map& RoomProperties() const = 0;
	virtual GameMode Mode() const = 0;
	virtual void	SetRoomProperties(Value::Map inChanges) = 0;
	virtual void	Init(const Value::List& inObject) = 0;
	virtual void	DeInit() = 0;
	virtual void	StartGame(const Value::List& inObjects) = 0;
	virtual void	EndGame() = 0;
	virtual void	OnRoomPropertiesUpdated(const Value::Map& inChanges) = 0;
	/// From a template, for everybody in the room.
	virtual Ref<SceneObject> Instantiate(const std::string& inTemplate, Vec3 inPosition, Quat inRotation, uint8_t inGroup, const Value::List& inData) = 0;
	virtual void	OnInstantiated(SceneObject& inObject, const Value::List& inData) = 0;
	virtual void	OnRoomFull() = 0;
};
