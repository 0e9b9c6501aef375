/*
 * Keeps war mode, grudges and honour for kills among characters. A player's blow is noted in the
 * host's Hunters; a death on a field goes to Settle, where Blame writes the killer into the
 * victim's grudges and Reward pays for the kill. Client requests change the same Grudges state,
 * whose Target is 0 or somebody in Remembered. A pursuit makes its player count as at war, and
 * Draft compares that with what the client was last told. Counters of the day have to be read
 * through Today, which resets them first. CheckJourney comes before PayJourney.
 */
using static E_RESULT;

namespace Server;

/// <summary>Fights between players on the fields: who takes part, who remembers his killer and reaches him, and what a kill earns.</summary>
internal sealed class Revenges : Feature
{
    /// <summary>
    /// They add up: an ordinary kill earns 10, and killing the one who is pursued earns 10 + 20 =
    /// 30, before any bounty.
    /// </summary>
    private const int Honor = 10, RevengeHonor = 20;

    /// <summary>Nobody earns honour by killing the same one again and again.</summary>
    private const int PaidKillsADay = 3;

    /// <summary>
    /// Without a row in the table the price is 0, and so journeys cost nothing.
    /// </summary>
    private int PriceOfJourney => Tables.Find<ClientConfigData>(ClientConfigData.Keys.REVENGE_COST)?.IntValue ?? 0;

    /// <summary>
    /// Tick is the pace of Draft. TimeToSlay is how long a player's last blow still earns him the
    /// kill when a resident finishes it. TimeToRead is the shortest gap between two notices to the
    /// same striker.
    /// </summary>
    private static readonly TimeSpan Tick = TimeSpan.FromSeconds(1), TimeToSlay = TimeSpan.FromSeconds(10), TimeToRead = TimeSpan.FromSeconds(10);

    /// <summary>
    /// One second below the constant, so that a request sent just as that time runs out is not
    /// taken for one made in a fight.
    /// </summary>
    private static readonly TimeSpan TimeToPart = TimeSpan.FromSeconds(BattleStateController.BATTLE_TIME_EXTEND - 1);

    /// <summary>Those whom a conflict or a pursuit has put into war mode, for as long as it lasts.</summary>
    private sealed class Drafted : HashSet<PlayerActor>;

    /// <summary>Those who have given up a pursuit in the middle of a fight: they stay in war mode until it is over.</summary>
    private sealed class Quitters : HashSet<PlayerActor>;

    /// <summary>The player who struck a character last, by its actor id.</summary>
    private sealed class Hunters : Dictionary<uint, (PlayerActor Player, DateTime Time)>;

    /// <summary>When each of them was told last that his blows are in vain, by his actor id.</summary>
    private sealed class Warned : Dictionary<uint, DateTime>;

    /// <summary>Residents always take part, and so does who fights in a conflict. Without it an avenger could do nothing to his enemy.</summary>
    public static bool IsAtWar(CharacterActor actor) =>
        actor is not PlayerActor player || actor.Character.State<Grudges>() is { IsAtWar: true } or { Target: not 0 } || actor.Host.State<Quitters>().Contains(player)
        || Conflicts.ConflictOn(actor.Host) is { IsFought: true } conflict && conflict.Includes(actor);

    protected override void Register()
    {
        On<CS_ChangeCharacterWarModeFlag>((player, request) => ChangeWarMode(player, request.isWarModeFlagOn));
        On<CS_RevengeList>(List);
        On<CS_RevengeMemoryAdd>(Remember);
        On<CS_RevengeMemoryRemove>(Forget);
        WhenInGame(player => player.Send(Describe(player.Character)));
        When<HostOpened>(opened =>
        {
            if (opened.Host is { Map.AllowPKMode: true, Rules: FieldRules })
                opened.Host.Every(Tick, () => Draft(opened.Host));
        });
        // Drafted holds nobody whose own flag is on, so a player who chose war mode himself keeps
        // it when he leaves the field.
        When<HostLeft>(left =>
        {
            if (left.Actor.Host.State<Drafted>().Remove(left.Actor))
                TellWarMode(left.Actor.Player, false);
        });
        // A later blow by another player overwrites the entry, while a blow by a resident leaves
        // it alone. Settle relies on that when a resident kills.
        When<Attacked>(attacked =>
        {
            if (attacked is { Victim: CharacterActor victim, Attacker.Fighter: PlayerActor hunter })
                victim.Host.State<Hunters>()[victim.Id] = (hunter, Clock.Now);
        });
        When<Died>(died =>
        {
            if (died is { Victim: CharacterActor victim, Killer.Fighter: { } killer } && victim.Host.Rules is FieldRules && victim != killer)
                Settle(victim, killer);
        });
        // This is the player's own choice. War mode that comes from a conflict or a pursuit is
        // told later, by Draft.
        Fills((Character character, ref SC_CharacterSelect reply) => reply.warModeFlag = character.State<Grudges>().IsAtWar);
    }

    /// <summary>The clients know of nobody else's war mode, and show the damage of blows that do none.</summary>
    public void ExplainPeace(Actor attacker, Actor victim)
    {
        // Who was never warned has the default time, which lies so far back that the first notice
        // always passes.
        if (attacker is not PlayerActor striker || victim is not PlayerActor peaceful || striker.Realm == peaceful.Realm
            || striker.Host is not { Map.AllowPKMode: true, Rules: FieldRules } host || !IsAtWar(striker) || IsAtWar(peaceful)
            || Clock.Now - host.State<Warned>().GetValueOrDefault(striker.Id) < TimeToRead)
            return;

        // The pause belongs to the striker, not to the pair: if he hits a second peaceful player 4
        // seconds later, he is told nothing about that one.
        host.State<Warned>()[striker.Id] = Clock.Now;

        // Automatic battle learns from it whom to leave alone.
        World.Get<Chats>().Tell(
            striker.Player, ChatMessageType.STATIC_NOTICE, TextEnum.Revenge_EnemyAtPeace,
            new ChatLinkObject { name = nameof(CharacterInfoSummary), characterInfoSummary = World.Get<Summaries>().Of(peaceful.Character) });
    }

    /// <summary>Whether the character may go to his target there.</summary>
    public E_RESULT CheckJourney(Character character, long target, SceneData map)
    {
        if (character.State<Grudges>().Target != target || map.IsRevenge == 0)
            return FAILED_CANNOT_ENTER_FIELD;
        // Only a target in a safe area is out of reach; one who is offline counts as in battle, so
        // then the price decides.
        return DescribeLive(target)?.areaState == (byte)E_REGION_STATE.SANCTUARY ? FAILED_CANNOT_ENTER_FIELD : CostOf(character).Check(character);
    }

    /// <summary>
    /// Expects that CheckJourney has found the price payable. The payment comes before the count,
    /// because CostOf charges for Journeys + 1: the other way round, the first journey of a day
    /// would cost as much as the second.
    /// </summary>
    public void PayJourney(Player player)
    {
        World.TryPay(player.Character, out _, CostOf(player.Character));
        Today(player.Character).Journeys++;
        // Nothing is given here; the empty grant brings the client its new balance.
        World.GrantAndTell(player, E_REWARD_WHY.NONE);
    }

    private void ChangeWarMode(Player player, bool isOn)
    {
        // Nobody gets out of a fight like that. Clients wait as long before they ask.
        if (!isOn && player.Actor is { } fighter && IsFighting(fighter))
        {
            // The answer is the state that really holds, so that the client's switch goes back to
            // it.
            TellWarMode(player, IsAtWar(fighter));
            return;
        }

        // A pursuit has to end with the flag, since a Target alone makes IsAtWar true and the next
        // Draft would put him back into war mode. With forgetTarget he stays among the remembered.
        SetWarMode(player, isOn);
        if (!isOn && player.Character.State<Grudges>().Target is not 0 and var target)
            Forget(player, new() { targetCharNo = target, forgetTarget = true });
    }

    private static bool IsFighting(PlayerActor player) => player.Host.World.Clock.Now - player.LastDuel < TimeToPart;

    private static void SetWarMode(Player player, bool isOn)
    {
        player.Character.State<Grudges>().IsAtWar = isOn;
        // When the flag goes on, this keeps the field from telling him on his way out that war
        // mode is off. When it goes off during a conflict, the next Draft can add him again and
        // tell him so; were he still in the set, Add would return false and the client would go on
        // showing peace.
        if (player.Actor is { } actor)
            actor.Host.State<Drafted>().Remove(actor);
        TellWarMode(player, isOn);
    }

    private static void TellWarMode(Player player, bool isOn) => player.Send(new SC_UpdateCharacterWarModeFlag { isWarModeFlagOn = isOn });

    private static void Draft(MapHost host)
    {
        // This comes first, because IsAtWar looks into Quitters: whose fight is over must be out
        // of it before he is judged below.
        host.State<Quitters>().RemoveWhere(static player => !IsFighting(player));
        var drafted = host.State<Drafted>();
        foreach (var player in host.Players.Where(static player => !player.Character.State<Grudges>().IsAtWar))
        {
            var isAtWar = IsAtWar(player);
            // Add and Remove return true only when the set changes, so the client hears of the
            // change and not of every tick. In a conflict of a minute he gets one message at its
            // start and one after its end.
            if (isAtWar ? drafted.Add(player) : drafted.Remove(player))
                TellWarMode(player.Player, isAtWar);
        }
    }

    private void Settle(CharacterActor victim, CharacterActor killer)
    {
        // The blame falls on whoever struck last, resident or player, even if the reward goes to
        // somebody else below.
        if (victim is PlayerActor fallen)
            Blame(fallen.Player, killer.Character);
        // A resident who has the last blow leaves the prize to the player whom he helped, and who may have lost his line meanwhile.
        var (hunter, time) = victim.Host.State<Hunters>().GetValueOrDefault(victim.Id);
        // If no player has struck the victim, the entry is the default with a null hunter. Its
        // time is far more than 10 seconds ago, so the hunter is not touched.
        if (killer is PlayerActor player)
            Reward(player, victim);
        else if (Clock.Now - time < TimeToSlay)
            Reward(World.PlayerOf(hunter.Character)?.Actor ?? hunter, victim);
    }

    private void Blame(Player player, Character killer)
    {
        var grudges = player.Character.State<Grudges>();
        var known = new Grudges.Killer(killer.Number, Clock.Epoch);
        var isRemembered = Replace(grudges.Remembered, known);
        var dropped = 0L;
        // A remembered killer only gets a new time and does not enter Recent. A recent one moves
        // to the end. Only a new one makes the list longer and can push out the oldest, at index
        // 0: with room for three, A, B, C and then D leave B, C, D, and A's number goes to the
        // client.
        if (!isRemembered && !Replace(grudges.Recent, known))
        {
            grudges.Recent.Add(known);
            if (grudges.Recent.Count > SC_RevengeInfo.RecentMembersCount)
            {
                dropped = grudges.Recent[0].Number;
                grudges.Recent.RemoveAt(0);
            }
        }
        // The killer is described after the lists have changed, since his state is read from them.
        // A 0 in removeAttackerCharNo says that nobody was dropped.
        player.Send(new SC_RevengeAdd { result = SUCCESSED, attackerMember = Describe(grudges, known), removeAttackerCharNo = dropped });
    }

    /// <summary>The newest is the last; false when he was not in the list.</summary>
    private static bool Replace(List<Grudges.Killer> killers, Grudges.Killer killer)
    {
        // Removing and adding again, instead of changing the time in place, keeps the list in
        // order of age. Blame drops from its front, and Rivals takes the last of Recent as the
        // latest killer.
        if (killers.RemoveAll(other => other.Number == killer.Number) == 0)
            return false;
        killers.Add(killer);
        return true;
    }

    private void Reward(PlayerActor killer, CharacterActor victim)
    {
        var (character, number) = (killer.Character, victim.Character.Number);
        var grudges = Today(character);
        var isRevenge = grudges.Target == number;
        // Kills beyond the paid ones are counted too. The first three of the same victim on a day
        // pay, the fourth does not, and the count starts again when Today sees a new day.
        var kills = grudges.Kills[number] = grudges.Kills.GetValueOrDefault(number) + 1;
        if (kills <= PaidKillsADay)
        {
            var (bonus, bounty) = (isRevenge ? RevengeHonor : 0, Infiltrations.IsInfiltrator(victim) ? Infiltrations.Honor : 0);
            // The global prefix is needed because the method Reward hides the type of that name
            // here.
            World.Grant(character, E_REWARD_WHY.NONE, global::Reward.Of(E_REWARD_TYPE.HONOR, Honor + bonus + bounty));
            // The three parts go out separately, while the balance is read after the grant and so
            // includes their sum.
            killer.Send(new SC_KillPlayerReward { victimActorId = victim.Id, honorArr = [Honor, bonus, bounty], remainHonor = character.Balance(CurrencyType.HonorPoint) });
            if (bounty > 0)
                World.Get<Infiltrations>().PayBounty(killer);
        }
        // This stands outside the check for paid kills, so revenge is settled even by a kill that
        // earns no honour.
        if (!isRevenge)
            return;

        grudges.Target = 0;
        grudges.Recent.RemoveAll(other => other.Number == number);
        grudges.Remembered.RemoveAll(other => other.Number == number);
        killer.Send(new SC_RevengeMemoryRemove { result = SUCCESSED, targetCharNo = number, isKilled = true });
    }

    private void Remember(Player player, CS_RevengeMemoryAdd request)
    {
        var (grudges, number) = (player.Character.State<Grudges>(), request.attackerCharNo);
        // Somebody who is remembered already needs no new place, so a full list does not stop him.
        var isTooMany = !grudges.Remembered.Exists(killer => killer.Number == number) && grudges.Remembered.Count >= SC_RevengeInfo.MemorizedMembersCount;
        // A full list takes a new one only if he is to be pursued and there is a current target
        // who can give up his place.
        var canReplace = request.targetOnRevenge && grudges.Target != 0;
        if (!grudges.Knows(number) || isTooMany && !canReplace)
        {
            player.Refuse<SC_RevengeMemoryAdd>(FAILED_NOT_EXIST);
            return;
        }
        if (isTooMany)
        {
            // The player was asked whether to pursue this one instead of the other.
            grudges.Remembered.RemoveAll(killer => killer.Number == grudges.Target);
            // Target still names the old one here and must not change before this message. With a
            // full list and A as target, a request to pursue B removes A, tells the client so,
            // adds B and then reports A as released.
            player.Send(new SC_RevengeMemoryRemove { result = SUCCESSED, targetCharNo = grudges.Target });
        }

        // The time starts anew with the remembering. He also stays in Recent if he was there,
        // which is why List drops duplicates.
        var known = new Grudges.Killer(number, Clock.Epoch);
        if (!Replace(grudges.Remembered, known))
            grudges.Remembered.Add(known);
        var released = 0L;
        if (request.targetOnRevenge)
        {
            (released, grudges.Target) = (grudges.Target, number);
            // He is at war at once, without waiting up to a second for the next tick.
            if (player.Actor is { } avenger)
                Draft(avenger.Host);
        }
        player.Send(new SC_RevengeMemoryAdd
        {
            result = SUCCESSED,
            memoryMember = Describe(grudges, known),
            targetReleaseCharNo = released,
            targetOnRevenge = request.targetOnRevenge,
        });
    }

    private void Forget(Player player, CS_RevengeMemoryRemove request)
    {
        var (grudges, number) = (player.Character.State<Grudges>(), request.targetCharNo);
        if (!grudges.Remembered.Exists(killer => killer.Number == number))
        {
            player.Refuse<SC_RevengeMemoryRemove>(FAILED_NOT_EXIST);
            return;
        }

        if (grudges.Target == number)
        {
            grudges.Target = 0;
            // Clearing the target alone would end his war mode in the middle of the fight.
            // Quitters keeps IsAtWar true until Draft finds that the fight is over.
            if (player.Actor is { } fighter && IsFighting(fighter))
                fighter.Host.State<Quitters>().Add(fighter);
        }
        // With forgetTarget only the pursuit ends, and he keeps his place in the list.
        if (!request.forgetTarget)
            grudges.Remembered.RemoveAll(killer => killer.Number == number);
        player.Send(new SC_RevengeMemoryRemove { result = SUCCESSED, targetCharNo = number, forgetTarget = request.forgetTarget });
    }

    /// <summary>Where they are comes first: the client decides when it hears who they are.</summary>
    private void List(Player player, CS_RevengeList request)
    {
        var grudges = player.Character.State<Grudges>();
        // A targetCharNo of 0 asks for all. Numbers without a character drop out here, so
        // DescribeLive finds each of the others below.
        List<Character> killers =
        [
            .. grudges.Recent.Concat(grudges.Remembered).Select(killer => killer.Number).Distinct()
                .Where(number => request.targetCharNo == 0 || request.targetCharNo == number).Select(World.Accounts.FindCharacter).OfType<Character>(),
        ];
        // The list below may say that a resident is on this field, so he is put there before the
        // player reads it.
        if (request.targetCharNo != 0 && player.Actor is { } actor)
            killers.ForEach(killer => World.Get<Rivals>().Attend(actor.Host, killer));
        player.Send(new SC_RevengeListLive
        {
            result = SUCCESSED,
            nextRevengeCost = DescribeCost(player.Character),
            targetCharNo = request.targetCharNo,
            userInfoSummaryList = [.. killers.Select(killer => DescribeLive(killer.Number)!.Value)],
        });
        player.Send(new SC_RevengeListSummary { result = SUCCESSED, charInfoSummaryList = [.. killers.Select(World.Get<Summaries>().Of)] });
    }

    private UserInfoSummaryLive? DescribeLive(long number)
    {
        if (World.Accounts.FindCharacter(number) is not { } character)
            return null;

        var live = World.Get<Summaries>().LiveOf(character);
        // The pattern matches only when Rivals has a place for him, and that place then replaces
        // what the summary says.
        if (World.Get<Rivals>().PlaceOf(character) is var (map, channel))
            (live.mapIndex, live.hostDisplayIndex) = ((uint)map, (uint)channel);
        // The channel is looked at first: map and channel give FIELD, a map alone UNKNOWN, and
        // neither DISCONNECTED.
        live.summaryState = live.hostDisplayIndex > 0 ? E_USER_SUMMARY_STATE.FIELD : live.mapIndex > 0 ? E_USER_SUMMARY_STATE.UNKNOWN : E_USER_SUMMARY_STATE.DISCONNECTED;
        live.areaState = (byte)(World.PlayerOf(character)?.Actor is { } actor && Areas.IsSafe(actor) ? E_REGION_STATE.SANCTUARY : E_REGION_STATE.BATTLE);
        return live;
    }

    /// <summary>Forgets the killers who were deleted.</summary>
    private SC_RevengeInfo Describe(Character character)
    {
        var grudges = character.State<Grudges>();
        foreach (var killers in new[] { grudges.Recent, grudges.Remembered })
            killers.RemoveAll(killer => World.Accounts.FindCharacter(killer.Number) is null);
        // The target may just have been removed as deleted. Left in place, his number would keep
        // the player in war mode with nobody to pursue.
        if (!grudges.Remembered.Exists(killer => killer.Number == grudges.Target))
            grudges.Target = 0;
        return new()
        {
            result = SUCCESSED,
            nextRevengeCost = DescribeCost(character),
            memberList = [.. grudges.Recent.Concat(grudges.Remembered).Select(killer => Describe(grudges, killer))],
        };
    }

    private RevengeMemberInfo Describe(Grudges grudges, Grudges.Killer killer) => new()
    {
        userNo = World.Accounts.FindCharacter(killer.Number)?.User.Number ?? 0,
        charNo = killer.Number,
        memoryState = !grudges.Remembered.Contains(killer) ? RevengeMemoryState.RECENT
            : grudges.Target == killer.Number ? RevengeMemoryState.MEMORY_AND_TARGET : RevengeMemoryState.MEMORY,
        regEpochTime = killer.Time,
    };

    /// <summary>
    /// Describes the journey that comes next, not the last one. At a price of 100 and after two
    /// journeys today it shows number 3 for 300.
    /// </summary>
    private RevengeCost DescribeCost(Character character) => new() { revengeCount = Today(character).Journeys + 1, cost = (int)CostOf(character).Amount };

    /// <summary>Each journey of a day costs more than the one before.</summary>
    private Money CostOf(Character character) => new(E_PRICE_TYPE.COIN, (Today(character).Journeys + 1) * PriceOfJourney);

    private Grudges Today(Character character)
    {
        var grudges = character.State<Grudges>();
        // The reset happens when somebody first asks on a new day, not at midnight. Code that
        // reads Journeys or Kills straight from the state could see yesterday's numbers.
        if (grudges.Day != Clock.Day)
        {
            (grudges.Day, grudges.Journeys) = (Clock.Day, 0);
            grudges.Kills.Clear();
        }
        return grudges;
    }
}
