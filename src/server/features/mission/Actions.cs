using static CONTENTS_ACTION;

namespace Server;

/// <summary>Something for achievements and missions to count. A feature raises it for each action that the deed amounts to.</summary>
/// <param name="Amount">Added to the count or, for ranks, times and levels, compared with it.</param>
/// <param name="Subject">What a goal may ask for: the monster, the item, the dungeon's rule, the grade.</param>
internal sealed record Acted(Character Character, CONTENTS_ACTION Action, long Amount = 1, int Subject = 0)
{
    /// <summary>Where it counts, if that is not where the character is.</summary>
    public int? Map { get; init; }

    public bool CountsFor(CONTENTS_ACTION action, int[] subjects) => action == Action && (subjects is [] or [0] || subjects.Contains(Subject));
}

/// <summary>Turns the plain deeds into the actions that goals name.</summary>
internal sealed class Actions : Feature
{
    protected override void Register()
    {
        When<Deed>(deed =>
        {
            if (deed.Kind == DeedKind.ReachedLevel)
                ReportLevel(deed.Character, deed.Subject);
            foreach (var action in ActionsOf(deed))
                World.Raise(new Acted(deed.Character, action, deed.Count, deed.Subject));
        });
        When<Died>(died =>
        {
            if (died is { Killer.Fighter: PlayerActor killer, Victim: CharacterActor victim } && victim.Realm != killer.Realm)
                World.Raise(new Acted(killer.Character, KILL_ENEMY));
        });
    }

    private static CONTENTS_ACTION[] ForCurrency(int currency, CONTENTS_ACTION gold, CONTENTS_ACTION cash, CONTENTS_ACTION opal) => (CurrencyType)currency switch
    {
        CurrencyType.Gold => [gold],
        CurrencyType.CharacterCash or CurrencyType.UserCash => [cash],
        CurrencyType.Opal => [opal],
        _ => [],
    };

    private void ReportLevel(Character character, int level)
    {
        World.Raise(new Acted(character, MAX_LEVEL, level));
        World.Raise(new Acted(character, EQUAL_LEVEL, level));
    }

    private CONTENTS_ACTION[] ActionsOf(Deed deed) => deed.Kind switch
    {
        DeedKind.Killed => Tables.Find<MonsterRawDataRecord>(deed.Subject)?.Type switch
        {
            E_MOB_TYPE.FIELD_BOSS when deed.Victim is not { Host.Rules: not FieldRules } => [KILL, KILL_FIELD_BOSS],
            E_MOB_TYPE.BOSS or E_MOB_TYPE.FIELD_BOSS => [KILL, KILL_BOSS],
            _ => [KILL, KILL_MOB],
        },
        DeedKind.Earned => ForCurrency(deed.Subject, GET_GOLD, GET_CASH, GET_OPAL),
        DeedKind.Spent => ForCurrency(deed.Subject, USE_GOLD, USE_CASH, USE_OPAL),
        DeedKind.GotItem => Tables.Find<ItemRawData>(deed.Subject) switch
        {
            { Type: E_ITEM_TYPE.EQUIP } => [GET_ITEM, GET_EQUIP_ITEM],
            { Type: E_ITEM_TYPE.MATERIAL, SubType: not E_ITEM_SUB_TYPE.EVENT_COIN } => [GET_ITEM, GET_MATERIAL],
            { Type: E_ITEM_TYPE.USE } => [GET_ITEM, GET_CONSUME_ITEM],
            _ => [GET_ITEM],
        },
        DeedKind.UsedItem => [USE_ITEM],
        DeedKind.ReachedLevel => [LEVEL_UP],
        DeedKind.Entered => [ENTER_AREA],
        _ => [],
    };
}
