namespace Server;

/// <summary>Carries out a cheat for the player who sent it. False when the arguments make no sense.</summary>
internal delegate bool CheatCommand(Player player, string[] arguments);

/// <summary>Passes cheats on to the features that registered them, if the server was started to allow it.</summary>
internal sealed class Cheats : Feature
{
    private static readonly TimeSpan LongestSkip = TimeSpan.FromDays(366);

    public Dictionary<E_CHEAT_TYPE, CheatCommand> Commands { get; } = [];
    public Dictionary<string, CheatCommand> HostCommands { get; } = new(StringComparer.OrdinalIgnoreCase);

    /// <summary>A command that takes one number, which is not negative.</summary>
    public static CheatCommand WithNumber(Action<Player, long> command) => (player, arguments) =>
    {
        if (arguments is not [var text] || !uint.TryParse(text, out var number))
            return false;
        command(player, number);
        return true;
    };

    protected override void Register()
    {
        On<CS_Cheat>(Run);
        Cheat(E_CHEAT_TYPE.HOST_CMD, (player, words) => words is [var first, .. var rest] && HostCommands.TryGetValue(first, out var command) && command(player, rest));
        Cheat("skip", WithNumber((_, minutes) => World.Skip(TimeSpan.FromMinutes(Math.Min(minutes, LongestSkip.TotalMinutes)))));
        Cheat("open", (_, arguments) => arguments is [var name] && World.Openings.BringToNow(name));
    }

    private void Run(Player player, CS_Cheat request) =>
        player.Send(World.Fill(player.Character, new SC_Cheat { result = Do(player, request), cheatType = request.cheatType }));

    private E_RESULT Do(Player player, CS_Cheat request)
    {
        if (!World.Settings.AllowsCheats)
            return E_RESULT.FAILED;

        // No feature has registered it: there is nothing that it could change.
        if (!Commands.TryGetValue(request.cheatType, out var command))
            return E_RESULT.FAILED_NOT_READY;
        return command(player, request.cmd.Split(' ', StringSplitOptions.RemoveEmptyEntries)) ? E_RESULT.SUCCESSED : E_RESULT.FAILED;
    }
}
