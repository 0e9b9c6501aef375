namespace Server;

// Openings beside the hours of the table, for a test.
internal sealed partial class FieldBosses
{
    private Opening? called;

    /// <summary>
    /// "-t" minutes until they come, "-ti" the row that says for how long, "-g" on all channels and not only the sender's, "-rr" lets him earn
    /// again, "-show" only tells the next opening. The bosses are those of the map, whatever "-hri" and "-tri" name.
    /// </summary>
    private bool OpenByCheat(Player player, string[] arguments)
    {
        if (player.Actor is not { } actor || !TryRead(arguments, out var values))
            return false;

        if (values.ContainsKey("-show"))
        {
            Greet(actor);
            return true;
        }

        var rows = Tables.Rows<FieldBossTimeData>();
        if ((values.TryGetValue("-ti", out var index) ? rows.FirstOrDefault(row => row.Index == index) : rows[0]) is not { } row)
            return false;

        called = new(row, Clock.Now.AddMinutes(values.GetValueOrDefault("-t")));
        if (values.ContainsKey("-rr"))
            player.Character.State<FieldBossRecord>().Grade = FieldBossRewardGrade.NONE;
        foreach (var host in values.ContainsKey("-g") ? [.. World.Get<Hosts>().Running] : (MapHost[])[actor.Host])
        {
            Turn(host, host.State<Stage>());
            Update(host);
        }
        return true;
    }

    private static bool TryRead(string[] arguments, out Dictionary<string, int> values)
    {
        values = [];
        for (var i = 0; i < arguments.Length; i++)
        {
            var (option, value) = (arguments[i], 0);
            if (option is "-t" or "-ti" or "-hri" or "-tri" && (++i >= arguments.Length || !int.TryParse(arguments[i], out value) || value < 0))
                return false;
            if (option is not ("-g" or "-rr" or "-show" or "-t" or "-ti" or "-hri" or "-tri"))
                return false;
            values[option] = value;
        }
        return true;
    }
}
