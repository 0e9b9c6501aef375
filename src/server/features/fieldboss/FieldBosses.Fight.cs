/*
 * Handles the players' part in a boss fight: the squad, calls for help, damage grades and the end.
 * Each handler looks its fight up in the Fights of the host's Stage, which Begin fills and End
 * empties. Blows arrive as Attacked and are added up in the fight; Died notes the defeat and then
 * calls End, as Turn does when time is up.
 */
namespace Server;

// The squad of those who fight a boss, and their grades by the damage that they deal.
internal sealed partial class FieldBosses
{
    private const E_SQUAD_TYPE BossSquad = E_SQUAD_TYPE.NORMAL_FIELD_BOSS_SUQAD;

    private static readonly TimeSpan TimeToCome = TimeSpan.FromSeconds(3);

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
        // The first to join gets an entry of 0 and the start event. Whoever has an entry already,
        // from an earlier join or a blow struck before joining, is told his grade instead, if he
        // has one. Settle pays only above 0, so joining alone earns nothing.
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

    /// <summary>Clients offer no way to a boss that they have never had in view. Where no ally can hear the call, a mercenary answers it, and stays until the fight is over.</summary>
    private static void SendHelp(PlayerActor caller)
    {
        var host = caller.Host;
        var allies = host.Players.Where(ally => ally != caller && ally.Realm == caller.Realm).ToList();
        if (host.State<Stage>().Fights.Find(fight => caller.IsEnemyOf(fight.Boss)) is { Boss: var boss })
            allies.Except(boss.Zone.Viewers).ToList().ForEach(ally => ally.Show([boss]));
        if (allies.Count > 0)
            return;

        host.After(TimeToCome, () =>
        {
            // Looked up again after the wait: the caller may have another actor by now or the
            // fight may be over, and then nobody is sent.
            if (caller.Player.Actor == caller)
                host.State<Stage>().Fights.Find(fight => caller.IsEnemyOf(fight.Boss))?.SendMercenary(caller);
        });
    }

    private static void CountDamage(Attacked attacked)
    {
        // Count adds every blow but returns a prize only when it differs from the one before, so
        // the client hears of changes alone.
        if (FightOf(attacked.Victim) is { } fight && attacked.Attacker.Controller is { } player && fight.Count(player, attacked.Amount) is { } prize)
            TellGrade(player, fight.Opened, prize.RewardGrade);
    }

    private void OnDied(Died died)
    {
        if (FightOf(died.Victim) is not { } fight)
            return;

        // Begin skips a boss whose noted defeat equals the start of the opening.
        Defeats[KeyOf(died.Victim)] = fight.Opened;
        End(fight, isTimeOut: false);
    }

    private static void End(BossFight fight, bool isTimeOut)
    {
        // Removed before paying, so FightOf no longer finds it. Callers that loop over Fights need
        // a copy, as in Turn.
        fight.Boss.Host.State<Stage>().Fights.Remove(fight);
        fight.Settle(isTimeOut);
    }
}
