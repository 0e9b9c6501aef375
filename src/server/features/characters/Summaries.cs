namespace Server;

/// <summary>When a character was last in the game, in seconds since 1970. A server that dies leaves the last minute out.</summary>
internal sealed class LastSeen
{
    public int Time { get; set; }
}

/// <summary>What lists of friends, party members and the like show of a character. Features add their fields with a filler.</summary>
internal sealed class Summaries : Feature
{
    private static readonly TimeSpan Beat = TimeSpan.FromMinutes(1);

    protected override void Register()
    {
        // Others ask at that moment how long it was away.
        When<CharacterSelected>(selected => See(selected.Player), order: 1);
        When<CharacterLeaving>(leaving => See(leaving.Player));
        World.Every(Beat, () => World.Players.FindAll(static player => player.Selected is not null).ForEach(See));
    }

    /// <summary>Residents are online at their hours, as players are when they play.</summary>
    public bool IsOnline(Character character) => World.PlayerOf(character) is not null || World.Get<GuildLife>().IsAwake(character);

    public CharacterInfoSummary Of(Character character)
    {
        var status = World.Get<Stats>().Of(character);
        return World.Fill(character, new CharacterInfoSummary
        {
            charNo = character.Number,
            userNo = character.User.Number,
            charNick = character.Name,
            realm = character.Realm,
            deleted = character.Profile.DeleteTime > 0,
            charIndex = (uint)character.Class,
            charLv = character.Level,
            charAtk = (int)status.totalAttackPoint,
            charDef = (int)status.totalDefencePoint,
            lastLogoutEpochTime = IsOnline(character) ? Clock.Epoch : character.State<LastSeen>().Time,
        });
    }

    private void See(Player player) => player.Character.State<LastSeen>().Time = Clock.Epoch;

    /// <summary>A character that is not in the game is on no map.</summary>
    public UserInfoSummaryLive LiveOf(Character character)
    {
        var status = World.Get<Stats>().Of(character);
        var host = World.PlayerOf(character) is { } player ? World.Get<Hosts>().HostOf(player) : null;
        return World.Fill(character, new UserInfoSummaryLive
        {
            userNo = character.User.Number,
            charNo = character.Number,
            gameServerIndex = ServerNames.Domain,
            fieldSn = host?.Serial ?? 0,
            mapIndex = (uint)(host?.Map.SceneID ?? 0),
            hostDisplayIndex = (uint)((host?.Rules as FieldRules)?.Channel ?? 0),
            charLv = character.Level,
            charAtk = (int)status.totalAttackPoint,
            charDef = (int)status.totalDefencePoint,
        });
    }
}
