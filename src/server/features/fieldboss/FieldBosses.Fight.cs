namespace Server;

// The squad of those who fight a boss, and their grades by the damage that they deal.
internal sealed partial class FieldBosses
{
    private const E_SQUAD_TYPE BossSquad = E_SQUAD_TYPE.NORMAL_FIELD_BOSS_SUQAD;

    /// <summary>By then the fights of an hour are settled.</summary>
    private static readonly TimeSpan Farewell = TimeSpan.FromSeconds(5);

    private static readonly TimeSpan TimeToCome = TimeSpan.FromSeconds(3);

    /// <summary>The best prize that each character has reached in this hour, by its number. A channel that everybody has left knows nothing of it any more.</summary>
    private readonly Dictionary<long, (DateTime Opened, FieldBossRewardData Prize)> reached = [];

    public static bool HasEnemyBoss(PlayerActor player) => player.Host.State<Stage>().Fights.Exists(fight => player.IsEnemyOf(fight.Boss));

    private static BossFight? FightOf(Actor boss) => boss is Monster ? boss.Host.State<Stage>().Fights.Find(fight => fight.Boss == boss) : null;

    private static void TellGrade(PlayerActor player, DateTime opened, FieldBossRewardGrade grade) =>
        player.Send(new SC_FieldBossRewardGrade { actorId = player.Id, openTimeLocal = ServerClock.ToEpoch(opened), grade = grade });

    private static void JoinSquad(PlayerActor player, CS_LocalPartyEnter request)
    {
        (player.Host.Rules as Battle)?.JoinSquadOf(player, request.squadType, request.joinKey);
        if (request.squadType != BossSquad || player.Squad.Type != E_SQUAD_TYPE.NONE ||
            player.Host.State<Stage>().Fights.Find(fight => player.IsEnemyOf(fight.Boss)) is not { } fight)
        {
            return;
        }

        var zone = player.Host.IndexOf(fight.Boss.Zone.Row.ID);
        player.JoinSquad(BossSquad, zone);
        if (fight.Damage.TryAdd(player.Character.Number, 0))
            player.Send(new SC_FieldBossZoneStartEnterEvent { zoneIndex = (uint)zone });
        else if (fight.PrizeFor(fight.Damage[player.Character.Number]) is { } prize)
            TellGrade(player, fight.Opened, prize.RewardGrade);
    }

    private void LeaveSquad(PlayerActor player, CS_LocalPartyExit request)
    {
        (player.Host.Rules as Battle)?.JoinSquadOf(player, request.squadType, area: 0);
        if (request.squadType != BossSquad || player.Squad.Type != BossSquad)
            return;

        player.JoinSquad(E_SQUAD_TYPE.NONE, 0);
        World.Get<Parties>().Regroup(player);
    }

    /// <summary>Where no ally can hear the call, a mercenary answers it, and stays until the fight is over.</summary>
    private static void SendMercenary(PlayerActor caller)
    {
        var host = caller.Host;
        if (host.Players.Any(ally => ally != caller && ally.Realm == caller.Realm))
            return;

        host.After(TimeToCome, () =>
        {
            if (caller.Player.Actor == caller)
                host.State<Stage>().Fights.Find(fight => caller.IsEnemyOf(fight.Boss))?.SendMercenary(caller);
        });
    }

    private void CountDamage(Attacked attacked)
    {
        if (FightOf(attacked.Victim) is not { } fight || attacked.Attacker.Controller is not { } player || fight.Count(player, attacked.Amount) is not { } prize)
            return;

        TellGrade(player, fight.Opened, prize.RewardGrade);
        if (reached.Count == 0)
            World.After(player.Host.State<Stage>().Opening!.Close - Clock.Now + Farewell, MailPrizes);
        if (!reached.TryGetValue(player.Character.Number, out var best) || best.Prize.RewardGrade < prize.RewardGrade)
            reached[player.Character.Number] = (fight.Opened, prize);
    }

    /// <summary>Who had left when the fight ended, and has not been paid elsewhere, finds his prize in the mail.</summary>
    private void MailPrizes()
    {
        foreach (var (number, (opened, prize)) in reached)
        {
            if (World.Accounts.FindCharacter(number) is not { } character || character.State<FieldBossRecord>() is var record && record.OpenTime == opened)
                continue;

            (record.OpenTime, record.Grade) = (opened, prize.RewardGrade);
            World.Get<Mails>().Send(character, MailText.Of(TextEnum.BOSS_PRIZE_MAIL), Reward.Of(prize.RewardType, prize.RewardAmount, prize.RewardRefIndex));
        }
        reached.Clear();
    }

    private void OnDied(Died died)
    {
        if (FightOf(died.Victim) is not { } fight)
            return;

        defeats[(((FieldRules)died.Victim.Host.Rules).Channel, died.Victim.Id)] = fight.Opened;
        End(fight, isTimeOut: false);
    }

    private static void End(BossFight fight, bool isTimeOut)
    {
        fight.Boss.Host.State<Stage>().Fights.Remove(fight);
        fight.Settle(isTimeOut, static character => character.State<FieldBossRecord>());
    }
}
