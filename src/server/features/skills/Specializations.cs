/*
 * Manages lines of specialisation: which levels a character holds, which lines sit in the slots of
 * each preset, and what they add to the loadout. HeldBy derives the held rows from class,
 * character level and the reinforced levels in SpecializationBook; HighestOf, PointsOf and SlotsOf
 * build on it. SetSlots stores a line by the index of its first level, and SlotsOf turns that back
 * into the highest level held, so Reinforce and Reset change only the levels and leave the presets
 * alone. After each such change Announce sends the list, then the slots, then refreshes the
 * equipment, in that order.
 */
using static SpecializeActiveType;

namespace Server;

/// <summary>Lines go by the index of their first level, so that a reinforcement reaches every preset.</summary>
internal sealed class SpecializationBook
{
    /// <summary>The level of each line that was reinforced.</summary>
    public Dictionary<int, int> Levels { get; } = [];

    /// <summary>The lines in the slots of each preset.</summary>
    public Dictionary<int, SpecializePresetData> Presets { get; } = [];
}

/// <summary>A character holds the first level of every line that its classes and its level have opened; points buy the further ones.</summary>
internal sealed class Specializations : Feature
{
    /// <summary>
    /// The table is linked once, on first read. The steps to a row's first, previous and next level
    /// start from rows of this list, so new code should take its rows from here too.
    /// </summary>
    private IReadOnlyList<SpecializeData> Rows
    {
        get
        {
            if (field is null)
                SpecializeData.Link(field = Tables.Rows<SpecializeData>());
            return field;
        }
    }

    private Skills Skills => World.Get<Skills>();

    protected override void Register()
    {
        On<CS_SpecializeActive>(SetSlots);
        On<CS_SpecializeReinforce>(Reinforce);
        On<CS_SpecializeReinforceReset>(Reset);

        // Before the preset, whose slots the client fills only with what it knows to be held.
        WhenInGame(player => player.Send(ListOf(player.Character)), order: -2);
        // A new level can open further lines and add points, and the list carries both.
        When<LevelChanged>(changed => World.PlayerOf(changed.Character)?.Send(ListOf(changed.Character)));
        When<ClassChanged>(changed => LeaveBranch(changed.Character));
        When<PresetCopied>(static copied => Skills.CopyBuild(copied.Character.State<SpecializationBook>().Presets, copied));

        Fills<Loadout>(AddSkills);
        Fills((Character character, ref Share.CharacterPreset preset) => preset.specializePreset = PresetOf(character));
        Fills((Character character, ref FieldCharacter record) =>
            (record.specializeActiveSkill, record.specializeChainSkill) = (SkillsIn(character, ActiveSkill), SkillsIn(character, ChainSkill)));
        Fills((Character character, ref SC_CharacterChangePresetIndexHost relay) =>
            (relay.specializeActiveSkill, relay.specializeChainSkill) = (SkillsIn(character, ActiveSkill), SkillsIn(character, ChainSkill)));
    }

    /// <summary>What was spent on the lines of another branch is free for those of the new one, so it must not count again on the way back.</summary>
    private void LeaveBranch(Character character)
    {
        // Held lines depend on the class, so this has to run after the class has changed. Lines of
        // classes still in the line-up keep their levels.
        var (levels, held) = (character.State<SpecializationBook>().Levels, HighestOf(character));
        // Removing entries while walking the keys works because Dictionary.Remove does not
        // invalidate a running enumeration in modern .NET; adding one would.
        foreach (var line in levels.Keys)
        {
            if (!held.ContainsKey(line))
                levels.Remove(line);
        }
        Announce(World.PlayerOf(character));
    }

    /// <summary>Tells the player all of it anew, after his levels or his class have changed.</summary>
    public void Announce(Player? player)
    {
        if (player is null)
            return;

        // The list goes first because the client fills slots only with lines that it already knows
        // to be held.
        player.Send(ListOf(player.Character));
        AnnounceSlots(player);
        World.Get<Equipment>().Refresh(player);
    }

    /// <summary>The skill levels in the active or the chain slots.</summary>
    public SkillInfo[] SkillsIn(Character character, SpecializeActiveType kind, int? preset = null) =>
    [
        .. from row in SlotsOf(character, kind, preset)
           let level = Tables.Find<SkillLevelData>(row?.ActiveSkillLevelIndex ?? 0)
           select new SkillInfo { index = level?.SkillIndex ?? 0, levelIndex = level?.Index ?? 0 },
    ];

    /// <summary>
    /// Walks down to the first level, which has no previous row and counts as 0. If level 2 costs 1
    /// and level 3 costs 2, a line at level 3 has used 3.
    /// </summary>
    private static int CostUpTo(SpecializeData row) => row.PrevLevelSpecilizeData is { } before ? row.ReinforceCost + CostUpTo(before) : 0;

    /// <summary>
    /// The key shared by the levels and the presets in SpecializationBook; any level of a line
    /// gives the same one.
    /// </summary>
    private static int LineOf(SpecializeData row) => row.GetFirstLevelSpecializeData().Index;

    /// <summary>Every level that it holds of every line.</summary>
    private List<SpecializeData> HeldBy(Character character)
    {
        // Class and character level are checked on the line's first row only. A line without an
        // entry counts as level 1, so it is held without being reinforced; an entry of 3 yields
        // its rows 1, 2 and 3.
        var (classes, levels) = (Tables.LineUpOf(character), character.State<SpecializationBook>().Levels);
        return [.. Rows.Where(row => row.GetFirstLevelSpecializeData() is var first
            && classes.Contains(first.CharacterIndex) && first.LevelLimit <= character.Level && row.Level <= levels.GetValueOrDefault(first.Index, 1))];
    }

    /// <summary>
    /// Keyed by line, not by the index of the row that it holds.
    /// </summary>
    private Dictionary<int, SpecializeData> HighestOf(Character character) => HeldBy(character).GroupBy(LineOf).ToDictionary(line => line.Key, line => line.MaxBy(row => row.Level)!);

    /// <summary>
    /// Size is the fixed length of the slot array, Open how many of those the character may use at
    /// its level.
    /// </summary>
    private (int Size, int Open) SlotCountOf(Character character, SpecializeActiveType kind)
    {
        var level = World.Get<Stats>().LevelRowOf(character);
        return kind == ActiveSkill ? (SpecializeInformation.ActiveSlots, level.SpecializeActiveSkillSlotCount)
            : kind == PassiveSkill ? (SpecializeInformation.PassiveSlots, level.SpecializePassiveSkillSlotCount)
            : (SpecializeInformation.ChainSlots, level.SpecializeChainSkillSlotCount);
    }

    private SpecializeData?[] SlotsOf(Character character, SpecializeActiveType kind, int? preset = null)
    {
        // A preset that was never set gives the default value, whose lines are then read as empty.
        var lines = character.State<SpecializationBook>().Presets.GetValueOrDefault(preset ?? Skills.ActivePreset(character)).IndicesOf(kind);
        // The held lines are worked out only if there is something to look up.
        var ((size, open), held) = (SlotCountOf(character, kind), lines.Length == 0 ? [] : HighestOf(character));
        // The result has the full size whatever was saved. A slot is null when it is closed,
        // empty, or holds a line that the character does not have now; the saved line stays in the
        // book and shows again once it is held.
        return [.. Enumerable.Range(0, size).Select(slot => slot < open ? held.GetValueOrDefault(lines.ElementAtOrDefault(slot)) : null)];
    }

    /// <summary>
    /// Carries the index of the level now held, while the book keeps that of the first level.
    /// </summary>
    private SpecializePresetData PresetOf(Character character) => SpecializePresetData.Of(kind => SlotsOf(character, kind).Select(row => row?.Index ?? 0));

    /// <summary>
    /// Used counts only lines held at present, so a line that drops out gives its points back.
    /// </summary>
    private (int Max, int Used) PointsOf(Character character) => (Skills.Earned(character, row => row.SpecializeSkillPoint), HighestOf(character).Values.Sum(CostUpTo));

    private void AddSkills(Character character, ref Loadout loadout)
    {
        foreach (var (kind, first) in new[] { (ActiveSkill, E_SKILL_SLOT_POS.SPECIALIZE_ACTIVE), (ChainSkill, E_SKILL_SLOT_POS.SPECIALIZE_CHAIN) })
        {
            // Index runs before Where, so a skill keeps its real slot number: with slot 0 empty,
            // the one in slot 1 is still placed at first + 1.
            foreach (var (slot, skill) in SkillsIn(character, kind, loadout.Preset).Index().Where(static slot => slot.Item.levelIndex > 0))
                loadout.Skills[skill.levelIndex] = first + slot;
        }
        // OfType drops the null slots. Passive lines add stats and take no skill position.
        foreach (var slot in SlotsOf(character, PassiveSkill, loadout.Preset).OfType<SpecializeData>())
            Tables.Find<SkillPassiveLevelData>(slot.PassiveSkillLevelIndex)?.AddStats(loadout.Status);
    }

    /// <summary>
    /// Lists each held level of a line, not just the highest.
    /// </summary>
    private SC_SpecializeList ListOf(Character character)
    {
        var (max, used) = PointsOf(character);
        return new()
        {
            charNo = character.Number,
            maxSkillPoint = (short)max,
            usedSkillPoint = (short)used,
            specializeInfo = [.. HeldBy(character).Select(row => new Share.SpecializeInfo { specializeIndex = row.Index })],
        };
    }

    private void AnnounceSlots(Player player)
    {
        var character = player.Character;
        player.Send(new SC_SpecializeActive
        {
            eResult = E_RESULT.SUCCESSED,
            charNo = character.Number,
            presetType = (E_CHARACTER_PRESET_TYPE)Skills.ActivePreset(character),
            specializePreset = PresetOf(character),
        });
        // Those around the player get the active and chain skills only; the passive lines go to
        // the player alone.
        player.Actor?.Host.Broadcast(except: player.Actor, message: new SC_SpecializeActiveHost
        {
            charNo = character.Number,
            specializeActiveSkill = SkillsIn(character, ActiveSkill),
            specializeChainSkill = SkillsIn(character, ChainSkill),
        });
    }

    private void SetSlots(Player player, CS_SpecializeActive request)
    {
        var character = player.Character;
        // Keyed by row, with the lower levels included, so a request may name any held level of a
        // line.
        var held = HeldBy(character).ToDictionary(row => row.Index);
        if (request.charNo != character.Number || (int)request.presetType != Skills.ActivePreset(character)
            || World.Get<Transformations>().IsUnderWay(character) || !SpecializeInformation.Kinds.All(IsAllowed))
        {
            player.Refuse<SC_SpecializeActive>(E_RESULT.FAILED_WRONG_INPUT1);
            return;
        }

        // The lookup in held would throw for an unknown index, so it depends on IsAllowed having
        // passed for each kind. Storing the line instead of the row sent is what lets later
        // reinforcement show in this preset.
        character.State<SpecializationBook>().Presets[(int)request.presetType] =
            SpecializePresetData.Of(kind => request.specializePreset.IndicesOf(kind).Select(index => index == 0 ? 0 : LineOf(held[index])));
        AnnounceSlots(player);
        World.Get<Stats>().Send(player);
        Equipment.ReloadActor(player);

        bool IsAllowed(SpecializeActiveType kind)
        {
            var filled = request.specializePreset.IndicesOf(kind).Index().Where(slot => slot.Item != 0).ToList();
            // The first test must come first, since it proves that each index is in held before
            // the second one reads it. Comparing by line means that levels 1 and 3 of one line
            // count as a duplicate. A kind with nothing filled passes, so slots can be emptied.
            return filled.All(slot => slot.Index < SlotCountOf(character, kind).Open && held.GetValueOrDefault(slot.Item)?.ActiveType == kind)
                && filled.DistinctBy(slot => LineOf(held[slot.Item])).Count() == filled.Count;
        }
    }

    private void Reinforce(Player player, CS_SpecializeReinforce request)
    {
        var (character, (max, used)) = (player.Character, PointsOf(player.Character));
        // Only the row directly above a highest held one can match, so a line rises by one level
        // per request. A line at its top has no next row and is passed over.
        var next = HighestOf(character).Values.Select(row => row.NextLevelSpecilizeData).FirstOrDefault(row => row?.Index == request.specializeInfo.specializeIndex);
        // A null next differs from the category and is refused there, before its cost is read.
        // With 10 points earned and 7 used, a cost of 3 passes and 4 does not.
        if (request.charNo != character.Number || Tables.LineUpOf(character).Count <= (int)AwakenGrade.Grade_2
            || next?.Category != Tables.Find<CharacterDataRecord>(character.Class)!.SpecializeSkillCategory || next.ReinforceCost > max - used)
        {
            player.Refuse<SC_SpecializeReinforce>(E_RESULT.FAILED_WRONG_INPUT1);
            return;
        }

        // The level must be stored before Announce, which works out the list, points and slots
        // from it.
        character.State<SpecializationBook>().Levels[LineOf(next)] = next.Level;
        player.Send(new SC_SpecializeReinforce { eResult = E_RESULT.SUCCESSED, charNo = character.Number, specializeInfo = request.specializeInfo });
        Announce(player);
    }

    private void Reset(Player player, CS_SpecializeReinforceReset request)
    {
        var (character, result) = (player.Character, E_RESULT.FAILED_WRONG_INPUT1);
        // With no points used there is nothing to give back, so the request is refused before any
        // payment is tried.
        if (request.charNo != character.Number || PointsOf(character).Used == 0
            || !World.TryPay(character, out result, new AgreedPrice(new(E_PRICE_TYPE.CASH, Tables.Config(Keys.SpecializeReinforceReset).IntValue), request.reqUseUserCash)))
        {
            player.Refuse<SC_SpecializeReinforceReset>(result);
            return;
        }

        // Each line falls back to its first level, which is free, so the used points become 0. The
        // presets stay filled because they name lines, not levels.
        character.State<SpecializationBook>().Levels.Clear();
        player.Send(Currencies.WithTotals(character, new SC_SpecializeReinforceReset { eResult = result, charNo = character.Number }));
        Announce(player);
    }
}
