using Engine;

/// <summary>A reply goes on with the intent of its request, however slow the line: what it opens or says is what the player has asked for.</summary>
public static class ReplyIntents
{
    /// <summary>What comes later is no reply, but news of the same kind: not each request is answered.</summary>
    private const double Patience = 60;

    /// <summary>Replies that do not have their request's name.</summary>
    private static readonly (CSID Request, CSID Reply)[] s_otherNames =
    [
        (CSID.CS_QuestProgress, CSID.SC_QuestComplete),
        (CSID.CS_NpcQuestAnswer, CSID.SC_QuestComplete),
        (CSID.CS_DailyQuestClear, CSID.SC_QuestComplete),
        (CSID.CS_DisconnectHost, CSID.SC_LeaveField),
        (CSID.CS_JoinFieldFollow, CSID.SC_JoinField),
        (CSID.CS_TownJoinFollow, CSID.SC_JoinField),
        (CSID.CS_GuildRankListMine, CSID.SC_GuildRankBoard),
        (CSID.CS_GuildWarSeasonBundleRankMine, CSID.SC_GuildWarSeasonBundleRank),
        (CSID.CS_SiegeBidding, CSID.SC_SiegeBiddingError),
        (CSID.CS_SiegeBiddingCancel, CSID.SC_SiegeBiddingError),
        (CSID.CS_RuneEquipChange, CSID.SC_RuneEquip),
        (CSID.CS_MatchStart, CSID.SC_MatchingNotify),
        (CSID.CS_SoloPlayMatchingStart, CSID.SC_SoloPlayMatchingStartFailed),
        (CSID.CS_ChatReportRequest, CSID.SC_ChatReportInfo),
        (CSID.CS_PartyPlayRespInvite, CSID.SC_PartyPlayErrorNotify),
        (CSID.CS_ArenaPvpEnterLobby, CSID.SC_ArenaPvpSeasonReward),
        (CSID.CS_ArenaColosseumEnterLobby, CSID.SC_ArenaColosseumRangeRanker),
    ];

    /// <summary>By the request's id, those of its replies.</summary>
    private static readonly ILookup<ushort, ushort> s_replies = Enum.GetValues<CSID>()
        .Where(static id => id.ToString().StartsWith("CS_", StringComparison.Ordinal))
        .Select(static id => (Request: id, Reply: Enum.TryParse<CSID>($"SC{id.ToString()[2..]}", out var reply) ? reply : default))
        .Where(static pair => pair.Reply != default)
        .Concat(s_otherNames)
        .ToLookup(static pair => (ushort)pair.Request, static pair => (ushort)pair.Reply);

    private static readonly Dictionary<ushort, (Intent Intent, double Until)> s_awaited = [];

    /// <summary>The first that answers a request of that id; null for one that is not answered.</summary>
    public static ushort? FindReply(ushort request) => s_replies[request] is var replies && replies.Any() ? replies.First() : null;

    public static void Note(Packet request)
    {
        if (!Intent.IsOn)
            return;
        foreach (var reply in s_replies[request.Id])
            s_awaited[reply] = (Intent.Current, Clock.RealTime + Patience);
    }

    public static Intent Take(Packet reply) => s_awaited.Remove(reply.Id, out var awaited) && Clock.RealTime < awaited.Until ? awaited.Intent : Intent.None;
}
