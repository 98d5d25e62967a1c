/*
 * Runs WebCall against a small server on the local machine, against files and against scripted
 * answers. The server echoes each request as the body of its answer unless the path asks for
 * something else, so a test can read from pText() what was really sent. A call never finishes
 * inside the function that starts it; frames complete it. With the real server WaitFor() lets real
 * time pass between frames, while files and scripts run on the virtual clock, where the number of
 * frames is exact.
 */
#include "platform/net/WebCall.h"

#include "platform/core/Engine.h"
#include "platform/core/Log.h"
#include "platform/core/Routine.h"
#include "platform/core/Time.h"
#include "platform/data/Files.h"

#include <gtest/gtest.h>

#include <arpa/inet.h>
#include <filesystem>
#include <netinet/in.h>
#include <sys/socket.h>
#include <thread>
#include <unistd.h>

namespace
{
	/// Answers on the local machine, one request after the other, as their path says.
	class Server
	{
	public:
		Server()
		{
			// The port stays 0, so the system picks a free one, and getsockname reads it back for
			// the address.
			sockaddr_in address{.sin_family = AF_INET, .sin_addr = {htonl(INADDR_LOOPBACK)}};
			socklen_t size = sizeof(address);
			bind(mSocket, reinterpret_cast<sockaddr*>(&address), size);
			listen(mSocket, 8);
			getsockname(mSocket, reinterpret_cast<sockaddr*>(&address), &size);
			mAddress = "http://127.0.0.1:" + std::to_string(ntohs(address.sin_port));
			mThread = std::thread([this] {
				// The close stands in the loop's step, so it also runs when Answer returns early.
				// A failing accept ends the thread.
				for (int client; (client = accept(mSocket, nullptr, nullptr)) >= 0; close(client))
					Answer(client);
			});
		}
		~Server()
		{
			// The order matters: shutdown wakes the thread from accept, join waits until it no
			// longer uses the socket, and only then may the descriptor be closed.
			shutdown(mSocket, SHUT_RDWR);
			mThread.join();
			close(mSocket);
		}

		std::string mAddress;

	private:
		static void Answer(int inClient)
		{
			std::string request;
			char buffer[4096];
			// A request can arrive in pieces. With the head ending at 100 and a length of 20, it
			// is complete at 100 + 4 + 20 bytes; 16 is the length of "Content-Length: ".
			const auto isComplete = [&] {
				const size_t head = request.find("\r\n\r\n"), length = request.find("Content-Length: ");
				return head != std::string::npos && (length == std::string::npos || request.size() >= head + 4 + std::stoul(request.substr(length + 16)));
			};
			while (!isComplete())
			{
				const ssize_t count = read(inClient, buffer, sizeof(buffer));
				if (count <= 0)
					return;
				request.append(buffer, static_cast<size_t>(count));
			}
			// Takes what stands between the first two blanks. Searching from 5 skips the first one
			// after both GET and POST: in "GET /form HTTP/1.1" they are at 3 and 9, which leaves 5
			// characters.
			const std::string path = request.substr(request.find(' ') + 1, request.find(' ', 5) - request.find(' ') - 1);
			// Returning without an answer lets the loop close the connection, long after the
			// test's time-out of 50 ms.
			if (path == "/silent")
				return std::this_thread::sleep_for(std::chrono::milliseconds(200));
			std::string body = request, status = "200 OK", more;
			if (path == "/missing")
				status = "404 Not Found";
			else if (path == "/huge")
				body.assign(17 << 20, 'x');
			else if (path == "/to-file")
				status = "302 Found", more = "Location: file:///etc/hostname\r\n";
			else if (path.starts_with("/to?"))
				status = "302 Found", more = "Location: " + path.substr(4) + "\r\n";
			const std::string answer = "HTTP/1.1 " + status + "\r\n" + more + "Connection: close\r\nContent-Length: " + std::to_string(body.size()) + "\r\n\r\n" + body;
			for (size_t sent = 0; sent < answer.size();)
			{
				// One send may take just a part of the 17 MiB body. MSG_NOSIGNAL turns a client
				// that has hung up into an error instead of a signal that would end the test
				// program.
				const ssize_t count = send(inClient, answer.data() + sent, answer.size() - sent, MSG_NOSIGNAL);
				if (count <= 0)
					return;
				sent += static_cast<size_t>(count);
			}
		}

		int mSocket = socket(AF_INET, SOCK_STREAM, 0);
		std::thread mThread;
	};

	struct WebCallTest : testing::Test
	{
		WebCallTest()
		{
			std::filesystem::create_directories(mFolder);
			Files::SetFolder(Place::Persistent, mFolder);
			Web::Install();
		}
		~WebCallTest() override
		{
			Engine::Reset();
			std::filesystem::remove_all(mFolder);
		}

		/// With a real network frames need real time.
		static void WaitFor(const std::shared_ptr<WebCall>& inCall)
		{
			// Each round sleeps at least 1 ms, so a call gets at least five seconds before the
			// test fails.
			for (int i = 0; i < 5000 && !inCall->pDone(); ++i)
			{
				std::this_thread::sleep_for(std::chrono::milliseconds(1));
				Engine::Advance();
			}
			ASSERT_TRUE(inCall->pDone());
		}

		// The process number keeps test programs that run at the same time out of each other's
		// files.
		std::string mFolder = testing::TempDir() + "web" + std::to_string(getpid());
	};

	// The address is taken by value because the coroutine goes on after its caller's string may be
	// gone. The target of outText must outlive the routine.
	Routine WaitForCall(std::string inAddress, std::string* outText)
	{
		const auto call = WebCall::Get(inAddress);
		co_await call;
		*outText = call->pText();
	}
}

TEST_F(WebCallTest, AFormReachesTheServerAsItWasFilledIn)
{
	const Server server;
	const auto call = WebCall::PostForm(server.mAddress + "/form", {{"b", "1 & 2"}, {"a", "ü=+"}}, {.mHeaders = {{"Tand-Timer", "7"}, {"Empty", ""}}});
	EXPECT_FALSE(call->pDone());
	WaitFor(call);
	EXPECT_TRUE(call->pText().starts_with("POST /form HTTP/1.1\r\n")) << call->pText();
	// The fields keep their given order, b before a, and what has a meaning in a form is escaped:
	// "&" as %26, "=" as %3D, "+" as %2B, and "ü" as its two UTF-8 bytes.
	EXPECT_TRUE(call->pText().ends_with("\r\n\r\nb=1%20%26%202&a=%C3%BC%3D%2B")) << call->pText();
	EXPECT_NE(call->pText().find("Tand-Timer: 7\r\n"), std::string::npos);
	EXPECT_NE(call->pText().find("Empty:"), std::string::npos);
	EXPECT_EQ(call->pBytes(), static_cast<int64_t>(call->pContent().size()));
	EXPECT_EQ(call->pStatus(), 200);
	EXPECT_EQ(call->pError(), "");
}

TEST_F(WebCallTest, EachFailureIsToldOnceAndInItsWay)
{
	const Server server;
	// Only the 404 is an answer, so it keeps its status; the others count as network errors with
	// status 0. The last two would break the header lines: a line break in a value starts another
	// header, and a colon in a name ends it early.
	const struct { std::string mAddress; WebOptions mOptions; bool mIsNetwork; int mStatus; } cases[] = {
		{server.mAddress + "/missing", {}, false, 404},
		{server.mAddress + "/silent", {.mTimeOut = 0.05f}, true, 0},
		{server.mAddress + "/to-file", {}, true, 0},
		{server.mAddress + "/huge", {.mIsOutside = true}, true, 0},
		{"http://127.0.0.1:1/nobody", {}, true, 0},
		{"ftp://127.0.0.1/x", {}, true, 0},
		{"/etc/hostname", {}, true, 0},
		{"file://" + mFolder + "/../x", {}, true, 0},
		{"file://" + mFolder + "/missing.txt", {}, true, 0},
		{"file://" + mFolder, {.mIsOutside = true}, true, 0},
		{server.mAddress, {.mHeaders = {{"Name", "value\r\nOther: value"}}}, true, 0},
		{server.mAddress, {.mHeaders = {{"Na:me", "value"}}}, true, 0},
	};
	for (const auto& test : cases)
	{
		const auto call = WebCall::Get(test.mAddress, test.mOptions);
		// Even an address that is refused outright reports it later, so the caller has time to
		// wait for the call.
		EXPECT_FALSE(call->pDone()) << test.mAddress;
		WaitFor(call);
		EXPECT_EQ(call->pNetworkError(), test.mIsNetwork) << test.mAddress;
		EXPECT_EQ(call->pStatus(), test.mStatus) << test.mAddress;
		EXPECT_NE(call->pError(), "") << test.mAddress;
	}
	EXPECT_EQ(Log::pErrors(), 0);									// who asked decides what a failure means
}

TEST_F(WebCallTest, WhoThePlayerIsStaysWithTheServerThatAsks)
{
	const Server server, other;
	const WebOptions withId{.mHeaders = {{"Tand-UUID", "7"}}};
	// The two servers differ just in their port. A redirect to the other one fails if the call has
	// headers of its own, and is followed if it has none.
	const struct { const Server& mEnd; WebOptions mOptions; bool mArrives; } cases[] = {{server, withId, true}, {other, withId, false}, {other, {}, true}};
	for (const auto& test : cases)
	{
		const auto call = WebCall::Get(server.mAddress + "/to?" + test.mEnd.mAddress + "/end", test.mOptions);
		WaitFor(call);
		EXPECT_EQ(call->pText().starts_with("GET /end"), test.mArrives) << call->pError();
		EXPECT_EQ(call->pFailed(), !test.mArrives);
	}
}

TEST_F(WebCallTest, AFileIsReadInTheNextFrameOfVirtualTime)
{
	Clock::UseVirtual({});
	Engine::Advance();
	Files::Write({Place::Persistent, "list.json"}, "{}");
	for (const std::string prefix : {"", "file://"})
	{
		const auto call = WebCall::Get(prefix + mFolder + "/list.json");
		EXPECT_FALSE(call->pDone());
		Engine::Advance();
		EXPECT_TRUE(call->pDone());
		EXPECT_EQ(call->pText(), "{}");
	}
}

TEST_F(WebCallTest, ScriptedAnswersComeWhenTheyShould)
{
	Clock::UseVirtual({});
	Time::pFrameRate(100);
	std::vector<std::string> asked;
	Web::Script([&](const Web::Sent& inSent) -> Web::Answer {
		asked.push_back(inSent.mAddress);
		return {.mContent = "answer", .mDelay = 0.05f};
	});
	const auto call = WebCall::Get("https://example.org/a");
	const auto late = WebCall::Get("https://example.org/b", {.mTimeOut = 0.02f});
	// A frame lasts 10 ms here: the time-out of 0.02 s is over after two frames, the answer's
	// delay of 0.05 s after 2 + 2 + 1.
	Engine::Advance(2);
	EXPECT_TRUE(late->pDone() && late->pNetworkError());
	Engine::Advance(2);
	EXPECT_FALSE(call->pDone());
	Engine::Advance();
	EXPECT_TRUE(call->pDone());
	EXPECT_EQ(call->pText(), "answer");

	const std::string version(32, 'a');
	auto bundle = WebCall::GetBundle("https://example.org/c", version);
	Engine::Advance(5);
	EXPECT_EQ(bundle->pText(), "answer");
	bundle = WebCall::GetBundle("https://example.org/c", version);	// kept: nobody is asked again
	Engine::Advance();
	EXPECT_EQ(bundle->pText(), "answer");
	EXPECT_EQ(asked.size(), 3u);
}

TEST_F(WebCallTest, ACancelledCallGetsNoAnswer)
{
	Clock::UseVirtual({});
	Web::Script([](const Web::Sent&) -> Web::Answer { return {.mContent = "answer", .mDelay = 0.05f}; });
	Tracked host;
	std::string stopped = "none", waiting = "none";
	const RoutineHandle routine = Routines::Start(host, WaitForCall("https://example.org/a", &stopped));
	Routines::Start(host, WaitForCall("https://example.org/b", &waiting));
	const auto call = WebCall::Get("https://example.org/c");
	Engine::Advance();
	routine.Stop();													// lets go of its call
	call->Cancel();
	EXPECT_TRUE(call->pDone() && call->pNetworkError());
	Engine::Advance(60);
	// The stopped routine never resumes after its co_await, so its text stays untouched, while the
	// other one gets its answer.
	EXPECT_EQ(stopped, "none");
	EXPECT_EQ(waiting, "answer");
	EXPECT_EQ(call->pText(), "");
}
