using static E_RESULT;

namespace Server;

/// <summary>A player has called all allies in his field to him.</summary>
internal sealed record CalledForHelp(PlayerActor Caller);

/// <summary>Calls to a player's place: the summon of one other player, and the call to all allies around: for help against a field boss, or to a commander.</summary>
internal sealed class Summons : Feature
{
    public const int SecondsBetweenFieldCalls = 180;
    private const int HelpCallSeconds = 30;
    private static readonly TimeSpan TimeToDecline = TimeSpan.FromSeconds(3);

    /// <summary>The summons that wait for an answer.</summary>
    private readonly HashSet<(long Caller, long Called)> open = [];

    /// <summary>All of them. Who is called may come, also when the call has lapsed while he was asked.</summary>
    private readonly HashSet<(long Caller, long Called)> calls = [];

    protected override void Register()
    {
        OnInHost<CS_SummonFriend>(Summon);
        On<CS_ResponseSummonFriend>(Answer);
        OnInHost<CS_RequestHelpToComeHere>(CallForHelp);
        OnInHost<CS_ResponseHelpToComeHere>(ComeToHelp);
        Fills(static (Character character, ref SC_CharacterSelect reply) => reply.helpToComeHereServerCoolTime = character.State<HelpCall>().Next);
        When<CharacterLeaving>(leaving =>
        {
            open.RemoveWhere(IsForHim);
            calls.RemoveWhere(IsForHim);
            bool IsForHim((long, long Called) call) => call.Called == leaving.Player.Character.Number;
        });
    }

    /// <summary>To whom he is what he says, whose line he has in his chat, or who has called him. Enemies take a journey of revenge.</summary>
    public bool MayFollow(Character follower, Character followed, E_FIELD_JOIN_TYPE type) => follower.Realm == followed.Realm &&
        (calls.Contains((followed.Number, follower.Number))
            || (type == E_FIELD_JOIN_TYPE.CHAT_FOLLOW_USER ? World.Get<Chats>().HasHeard(follower, followed) : AreTied(follower, followed, type)));

    /// <summary>All allies in the field may come to the caller at once.</summary>
    public void Call(CharacterActor caller)
    {
        caller.Character.State<HelpCall>().Time = Clock.Epoch;
        foreach (var ally in caller.Host.Players.Where(ally => ally != caller && AreAllies(ally, caller)))
            ally.Send(new SC_RequestHelpToComeHereBroadCast { requestCharNo = caller.Character.Number, requestExpireServerTime = Clock.Epoch + HelpCallSeconds });
    }

    /// <summary>A commander learns that he can call his people, and from when on.</summary>
    public static void TellNextCall(PlayerActor commander) =>
        commander.Send(new SC_RequestHelpToComeHereCoolTime { requestHelpToComeCoolTime = commander.Character.State<HelpCall>().Next });

    private void Summon(PlayerActor caller, CS_SummonFriend request)
    {
        var called = World.Players.Find(player => player.Selected?.Number == request.charNo && player != caller.Player);
        if (called is null && World.Accounts.FindCharacter(request.charNo) is { } resident && World.Get<GuildLife>().IsAwake(resident) && MaySummon(caller.Character, resident, request.fieldJoinType))
        {
            caller.Send(new SC_SummonFriend { eResult = SUCCESSED, userNo = request.userNo, charNo = request.charNo, fieldJoinType = request.fieldJoinType });
            World.After(TimeToDecline, () => caller.Send(new SC_ResponseSummonFriend { respCharNo = resident.Number, respCharNick = resident.Name, response = SummonFriendResponseType.NO }));
            return;
        }

        var result = caller.Host.Rules is not FieldRules ? FAILED_INVALID_USER_HOST_STATE
            : called is null || !MaySummon(caller.Character, called.Character, request.fieldJoinType) ? FAILED_NOT_EXIST_USER
            : SUCCESSED;
        caller.Send(new SC_SummonFriend { eResult = result, userNo = request.userNo, charNo = request.charNo, fieldJoinType = request.fieldJoinType });
        if (result != SUCCESSED)
            return;
        if (called!.Actor?.Host.Rules is not FieldRules)
        {
            // He can't leave a dungeon or a contest, and shall not seem to have declined.
            caller.Send(new SC_ResponseSummonFriend { respCharNo = called.Character.Number, respCharNick = called.Character.Name, response = SummonFriendResponseType.NO_BY_OPTION });
            return;
        }
        if (!open.Add((caller.Character.Number, request.charNo)))
            return;

        calls.Add((caller.Character.Number, request.charNo));
        var place = World.Get<Summaries>().LiveOf(caller.Character);
        called.Send(new SC_RequestSummonFriend
        {
            reqUserServerIndex = place.gameServerIndex,
            reqHostFieldSn = place.fieldSn,
            reqHostDisplayIndex = place.hostDisplayIndex,
            reqUserNo = place.userNo,
            reqCharNo = place.charNo,
            reqUserNick = caller.Player.Character.Name,
            mapIndex = (int)place.mapIndex,
            fieldJoinType = request.fieldJoinType,
        });
    }

    /// <summary>Whom he has met in the chat he may call, too.</summary>
    private bool MaySummon(Character caller, Character called, E_FIELD_JOIN_TYPE type) =>
        caller.Realm == called.Realm && (type == E_FIELD_JOIN_TYPE.CHAT_FOLLOW_USER || AreTied(caller, called, type));

    /// <summary>Whether the two are to each other what a request says.</summary>
    private bool AreTied(Character one, Character other, E_FIELD_JOIN_TYPE type) => type switch
    {
        E_FIELD_JOIN_TYPE.FRIEND => World.Get<Friends>().AreFriends(one, other),
        E_FIELD_JOIN_TYPE.PARTY_PLAY_MEMBER => World.Get<Parties>().Of(one)?.Has(other) ?? false,
        E_FIELD_JOIN_TYPE.GUILD_MEMBER => World.Get<Summaries>().Of(one).guildNo is not 0 and var guild && guild == World.Get<Summaries>().Of(other).guildNo,
        _ => false,
    };

    private void Answer(Player called, CS_ResponseSummonFriend answer)
    {
        if (open.Remove((answer.reqCharNo, called.Character.Number)) && World.Players.Find(player => player.Selected?.Number == answer.reqCharNo) is { } caller)
            caller.Send(new SC_ResponseSummonFriend { respCharNo = called.Character.Number, respCharNick = called.Character.Name, response = answer.response });
    }

    private void CallForHelp(PlayerActor caller, CS_RequestHelpToComeHere request)
    {
        var (last, pause) = (caller.Character.State<HelpCall>(), caller.Host.Rules.SecondsBetweenCalls(caller));
        var result = caller.AirRoute is not null ? FAILED_HELP_TO_COME_IN_FLIGHT
            : caller.IsDead || pause is null || Clock.Epoch < last.Next ? FAILED_INVALID_USER_HOST_STATE
            : SUCCESSED;
        if (result == SUCCESSED)
        {
            last.Next = Clock.Epoch + pause!.Value;
            Call(caller);
            World.Raise(new CalledForHelp(caller));
        }
        caller.Send(new SC_RequestHelpToComeHere { eResult = result, serverCoolTime = last.Next });
    }

    /// <summary>An ally who sets out in the last moment takes a while to come, so a call is honoured for twice as long as it is shown.</summary>
    private void ComeToHelp(PlayerActor ally, CS_ResponseHelpToComeHere answer)
    {
        var caller = ally.Host.Actors.OfType<CharacterActor>().FirstOrDefault(other => other != ally && other.Character.Number == answer.requestCharNo && AreAllies(other, ally));
        if (ally.IsDead || caller is null || Clock.Epoch > caller.Character.State<HelpCall>().Time + 2 * HelpCallSeconds)
        {
            ally.Player.Refuse<SC_ResponseHelpToComeHere>(FAILED_NOT_EXIST);
            return;
        }

        Vehicles.Abandon(ally);
        ally.Position = World.Get<Hosts>().FreePlaceAt(caller.Host, caller.Position);
        ally.Host.Broadcast(new SC_ActorWarp { actorId = ally.Id, warpedPos = ally.Position }, except: ally);
        ally.Send(new SC_ResponseHelpToComeHere { eResult = SUCCESSED, requestCharNo = answer.requestCharNo, requestCharPos = ally.Position });
    }

    private static bool AreAllies(CharacterActor one, CharacterActor other) => one.Host.Rules.SideOf(one) == other.Host.Rules.SideOf(other);

    /// <summary>When the character last called for help, and when it may do so next, in seconds since 1970.</summary>
    private sealed class HelpCall : IDated
    {
        public int Time { get; set; }
        public int Next { get; set; }

        public void KeepTo(ServerClock clock) => (Time, Next) = (clock.Past(Time), Next - Time + clock.Past(Time));
    }
}
