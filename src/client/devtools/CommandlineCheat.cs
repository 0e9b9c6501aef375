/*
 * Executes cheat commands, either a whole script as a routine or a single line, through Execute,
 * whose outcome can carry an error or a reply type to wait for. The script routine turns the
 * manager's own result boxes off while it works. For a command with an awaited type it yields an
 * AwaitedReply, which listens to the manager's replies until one matches or time runs out. A
 * failure ends the script with one report and turns the boxes on again.
 */
using System.Collections;
using Engine;

/// <summary>Runs a script of cheats, one command a line, and stops at the first line that fails.</summary>
public sealed partial class CommandlineCheat
{
    private const float PollSeconds = 0.1f;
    private const float ReplySeconds = 10;

    private static bool IsInGame => CheatManager.instance.Exists() && GameApp.IsPlayMode;

    /// <summary>The steps of the script, for a routine.</summary>
    public IEnumerator Run(string text)
    {
        AllowResultBoxes(false);
        var lines = text.Split(["\r\n", "\n"], StringSplitOptions.RemoveEmptyEntries);
        for (var i = 0; i < lines.Length; i++)
        {
            // Everything from the first "//" on is a remark, so "give 5 // gold" runs as "give 5",
            // and a line that is all remark becomes empty and is skipped.
            var command = lines[i].Split("//")[0].Trim();
            if (command == "")
                continue;

            var outcome = Execute(command);
            if (outcome.Error is not null)
            {
                Fail($"Line {i + 1}\n{lines[i]}\n{outcome.Error}");
                yield break;
            }
            if (outcome.Awaited is not { } type)
                continue;

            if (!IsInGame)
                yield break;
            var reply = new AwaitedReply(CheatManager.instance, type);
            yield return reply;
            // A null packet means that the deadline passed; a packet without success also stops
            // the script, but without the "no response" text.
            if (reply.Packet is not { IsSuccess: true })
            {
                Fail($"Line {i + 1}\n{lines[i]}{(reply.Packet is null ? "\nno response" : "")}");
                yield break;
            }
        }
        AllowResultBoxes(true);
    }

    /// <summary>Runs one command.</summary>
    /// <param name="message">Why it failed; empty for an unknown command.</param>
    public bool Run(string line, out bool waitServerResponse, out string message)
    {
        var outcome = Execute(line);
        waitServerResponse = outcome.Awaited is not null;
        message = outcome.Error ?? "";
        // The test is for null and not for emptiness, so an empty error still counts as a failure.
        return outcome.Error is null;
    }

    private static void Fail(string report)
    {
        if (IsInGame)
            UI_BMessageBox.Show("Error", report);
        AllowResultBoxes(true);
    }

    private static void AllowResultBoxes(bool allow)
    {
        if (CheatManager.instance is var cheats && cheats.Exists())
            cheats.AllowShowResultMessageBox = allow;
    }

    /// <summary>Waits in real time for the next reply of one type, and gives up after a while.</summary>
    private sealed class AwaitedReply : Wait
    {
        private readonly CheatManager cheats;
        private readonly E_CHEAT_TYPE type;
        private readonly float deadline = Clock.UnscaledTime + ReplySeconds;
        private float nextPoll;

        public AwaitedReply(CheatManager cheats, E_CHEAT_TYPE type)
        {
            (this.cheats, this.type) = (cheats, type);
            cheats.OnReply.Add(Hear);
        }

        public SC_Cheat? Packet { get; private set; }

        public override bool KeepWaiting
        {
            get
            {
                if (Clock.UnscaledTime < nextPoll)
                    return true;

                nextPoll = Clock.UnscaledTime + PollSeconds;
                if (Packet is null && Clock.UnscaledTime < deadline)
                    return true;

                // Reading the property has this side effect: the wait stops listening in the same
                // read that ends it.
                cheats.OnReply.Remove(Hear);
                return false;
            }
        }

        private void Hear(SC_Cheat reply)
        {
            // The first match is kept; later replies of the type change nothing.
            if (reply.cheatType == type)
                Packet ??= reply;
        }
    }
}
