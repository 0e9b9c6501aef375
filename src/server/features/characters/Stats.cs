using System.Globalization;

namespace Server;

/// <summary>What a character takes into a fight. Features add to it with a filler.</summary>
/// <param name="status">The stats of its class and level.</param>
internal sealed class Loadout(StatusCollection status)
{
    /// <summary>The preset that is asked about; the active one when null.</summary>
    public int? Preset { get; init; }

    /// <summary>The sum. Add to it with the methods that the client's <see cref="CharacterObjectData.CalcStatus"/> uses.</summary>
    public StatusCollection Status { get; } = status;

    /// <summary>The indices of the skill levels that it may use, with their places on the pad.</summary>
    public Dictionary<int, E_SKILL_SLOT_POS> Skills { get; } = [];

    /// <summary>Stats that count for the hits of one skill only.</summary>
    public Dictionary<(int Skill, StatusData.StatusTypes Stat), float> SkillBonuses { get; } = [];

    /// <summary>What the skills in the slots add to the total attack.</summary>
    public float SkillDamagePerSecond { get; set; }
}

/// <summary>Stats that a developer gave, in display units, in place of the real ones; empty for none.</summary>
internal sealed class CheatedStats
{
    public float[] Amounts { get; set; } = [];
}

/// <summary>Sums up stats by the client's own rules.</summary>
internal sealed class Stats : Feature
{
    private List<StatusData> Definitions => field ??= [.. Tables.Rows<StatusData>()];

    /// <summary>How much items give.</summary>
    public StatusRules Rules => field ??= new()
    {
        Stats = StatusDataTable.Of(Definitions),
        Options = new() { List = Tables.Rows<ItemOptionData>() },
        OptionGroups = new() { List = [.. Tables.Rows<ItemOptionRandomData>()] },
        OpenLevels = new() { Rows = [.. Tables.Rows<ItemOptionOpenData>()] },
        WearerGrowth = new() { Rows = [.. Tables.Rows<ItemOptionCharacterData>()] },
        OverLevelFactors = new() { List = Tables.Rows<ItemOverLevelFactorData>() },
        Enchants = new() { List = [.. Tables.Rows<MagicEnchantData>()] },
        SoulEnchants = SoulItemEnchantOptionDataTable.Of(Tables.Rows<SoulItemEnchantOptionData>()),
        Pets = World.Get<Pets>().Table,
    };

    private Dictionary<(int Class, int Level), CharacterStatusData> LevelRows =>
        field ??= Tables.Rows<CharacterStatusData>().ToDictionary(row => (row.Index, row.Level));

    protected override void Register()
    {
        WhenInGame(Send);

        // Last, as the stats above leave out the buffs that the character has kept.
        When<Reconnected>(static reconnected =>
        {
            if (reconnected.Player.Actor is { } actor)
                actor.Send(new SC_ActorStatus { actorId = actor.Id, statusData = actor.Status });
        }, order: 2);
        Cheat(E_CHEAT_TYPE.CHARACTER_STATUS_ALL, Replace);
    }

    /// <summary>The stats as the character's own screens show them, without states.</summary>
    public void Send(Player player) => player.Send(new SC_CharacterStatus
    {
        charNo = player.Character.Number,
        presetIdx = (byte)player.Character.State<Outfit>().Active,
        statusData = Of(player.Character),
    });

    public CharacterStatusData LevelRowOf(Character character) => LevelRows[(character.Class, character.Level)];

    public Loadout LoadoutOf(Character character, int? preset = null)
    {
        var status = Defaults();
        status.SetBaseStatus(LevelRowOf(character));
        return World.Fill(character, new Loadout(status) { Preset = preset });
    }

    public StatusList Of(Character character, int? preset = null) => Of(character, LoadoutOf(character, preset));

    public StatusList Of(Character character, Loadout loadout)
    {
        if (character.State<CheatedStats>().Amounts is { Length: > 0 } amounts)
            return ToStatusList(amounts);
        return ToStatusList(loadout.Status, loadout.SkillDamagePerSecond);
    }

    /// <summary>"1" and the raw amount of each stat in order; "0" brings back the real ones.</summary>
    private bool Replace(Player player, string[] arguments)
    {
        float[] amounts = [];
        if (arguments is ["1", .. var texts])
        {
            if (texts.Length != Definitions.Count || !texts.All(text => float.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out var amount) && float.IsFinite(amount)))
                return false;

            // As high as the table allows: beyond that neither side can count.
            amounts = [.. texts.Zip(Definitions, (text, stat) => Math.Clamp(stat.FromRough(float.Parse(text, CultureInfo.InvariantCulture)), 0, stat.Cap))];
        }
        else if (arguments is not ["0", ..])
        {
            return false;
        }

        player.Character.State<CheatedStats>().Amounts = amounts;
        Send(player);
        if (player.Actor is { } actor)
        {
            actor.Reload();
            actor.Host.Broadcast(new SC_ActorStatus { actorId = actor.Id, statusData = actor.Status });
        }
        return true;
    }

    /// <summary>One figure, to compare fighters by.</summary>
    public double StrengthOf(Character character) => StrengthOf(Of(character));

    /// <inheritdoc cref="StrengthOf(Character)"/>
    public double StrengthOf(BotData bot) => StrengthOf(Of(bot));

    private static double StrengthOf(StatusList status) => status.totalAttackPoint + status.totalDefencePoint;

    public StatusList Of(ControllableObjectDataRecord vehicle) => ToStatusList(vehicle.ToStatus(Definitions));

    public StatusList Of(MonsterRawDataRecord monster) => ToStatusList(monster.ToStats(Definitions));

    public StatusList Of(BotData bot) => ToStatusList(bot.ToStatus(Definitions));

    private StatusCollection Defaults()
    {
        var status = new StatusCollection();
        status.AddItemRange(Definitions);
        return status;
    }

    private StatusList ToStatusList(float[] amounts)
    {
        var status = Defaults();
        status.SetValues(amounts);
        return ToStatusList(status);
    }

    /// <summary>With the two ratings.</summary>
    private StatusList ToStatusList(StatusCollection status, float skillDamagePerSecond = 0) => new()
    {
        statArr = [.. status.List.Select(stat => stat.Value_Total)],
        totalAttackPoint = status.GetRating(Definitions, StatusData.CountsAsAttack, skillDamagePerSecond),
        totalDefencePoint = status.GetRating(Definitions, StatusData.CountsAsDefence),
    };
}
