#include "platform/device/SocialNetwork.h"

static const SocialReply cAbsent{"The social network is not available on this device"};

void SocialNetwork::SetUp(const Callback<>& inDone)
{
	mReady = true;
	Answers::Later(inDone);
}

void SocialNetwork::LogIn(const std::vector<std::string>& inPermissions, const SocialAnswer& inAnswer)	{ Answers::Later(inAnswer, {{}, true, {}}); }
void SocialNetwork::Query(const std::string& inPath, const SocialAnswer& inAnswer)			{ Answers::Later(inAnswer, cAbsent); }
void SocialNetwork::Invite(const Invitation& inInvitation, const SocialAnswer& inAnswer)	{ Answers::Later(inAnswer, cAbsent); }
void SocialNetwork::Share(const Link& inLink, const SocialAnswer& inAnswer)					{ Answers::Later(inAnswer, cAbsent); }
void SocialNetwork::GetAppLink(const SocialAnswer& inAnswer)								{ Answers::Later(inAnswer, cAbsent); }

void ScriptedSocialNetwork::LogIn(const std::vector<std::string>& inPermissions, const SocialAnswer& inAnswer)
{
	Answers::Later([this, inPermissions, inAnswer] {
		mPermissions = inPermissions;
		mLoggedIn = mLogin.pGood();
		inAnswer(mLogin);
	});
}

void ScriptedSocialNetwork::Query(const std::string& inPath, const SocialAnswer& inAnswer)
{
	const auto found = mQueries.find(inPath.substr(0, inPath.find('?')));
	Answers::Later(inAnswer, found == mQueries.end() ? SocialReply{"Unknown path"} : found->second);
}

void ScriptedSocialNetwork::Invite(const Invitation& inInvitation, const SocialAnswer& inAnswer)
{
	Answers::Later(inAnswer, mInvite);
}

void ScriptedSocialNetwork::Share(const Link& inLink, const SocialAnswer& inAnswer)
{
	Answers::Later(inAnswer, mShare);
}
