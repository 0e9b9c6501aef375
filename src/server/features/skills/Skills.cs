
/*
 * Stores which skills a character has slotted and learned in each preset, and works out from that
 * the levels, point costs and loadout entries other features use. SetPreset validates a request
 * through Check and replaces the stored SkillBuild whole; BuyPoints raises the paid part of the
 * points. Reading goes through PresetOf, which filters the stored build by the character's present
 * class and level without altering it, so messages, LevelOf and AddSkills see the same filtered
 * view. Announce must follow a change to the active preset, since it sends the view as it then
 * stands.
 */
namespace Server;

internal sealed class SkillBook
{
    /// <summary>
    /// Points bought with cash, added to the earned ones when a preset is checked. They belong to
    /// the character, not to one preset.
    /// </summary>
    public int PaidPoints { get; set; }
    /// <summary>
    /// A preset number is missing until it is set or copied; PresetOf then reads it as an empty
    /// build, which gives the default slots and nothing learned.
    /// </summary>
    public Dictionary<int, SkillBuild> Presets { get; } = [];
}

/// <summary>What the player has chosen in one preset.</summary>
internal sealed class SkillBuild
{
    /// <summary>The skills of the slots that were open then; 0 is an empty one.</summary>
    public int[] Slots { get; init; } = [];

    /// <summary>The levels that it has learned.</summary>
    public SkillInfo[] Actives { get; init; } = [];
    /// <summary>
    /// Unlike an active skill, a passive one has no effect until it is listed here.
    /// </summary>
    public SkillInfo[] Passives { get; init; } = [];
}

/// <summary>
/// Skill points, the levels that they buy, and the slots of the pad. A slot that opens gets the class's skill of the same number.
/// What a character's class or level no longer has is left out of its presets, and those points are free again.
/// </summary>
internal sealed class Skills : Feature
{
    /// <summary>
    /// How many skill columns of a class row are read, numbered from 1.
    /// </summary>
    private const int ActiveColumns = 20;

    private Stats Stats => World.Get<Stats>();
    /// <summary>
    /// Built on first use and then kept. A skill without rows gives an empty sequence rather than
    /// an exception, which AsLearned relies on for the empty slot's skill 0.
    /// </summary>
    private ILookup<int, SkillLevelData> ActiveLevels => field ??= Tables.Rows<SkillLevelData>().ToLookup(row => row.SkillIndex);
    private ILookup<int, SkillPassiveLevelData> PassiveLevels => field ??= Tables.Rows<SkillPassiveLevelData>().ToLookup(row => row.SkillIndex);

    /// <summary>
    /// Zeros and negative numbers are skipped, so the result can be shorter than the input.
    /// </summary>
    public static IEnumerable<int> FirstLevels(params int[] skills) => skills.Where(skill => skill > 0).Select(skill => SkillLevelData.MakeKey(skill, 1));

    public SkillPassiveLevelData? FirstPassiveLevel(int skill) => PassiveLevels[skill].FirstOrDefault(row => row.Level == 1);

    public static int ActivePreset(Character character) => character.State<Outfit>().Active;

    protected override void Register()
    {
        On<CS_CharacterSetSkillPreset>(SetPreset);
        On<CS_CharacterSkillPointBuy>(BuyPoints);
        // PlayerOf may find no player for the character; Announce accepts null.
        When<ClassChanged>(changed => Announce(World.PlayerOf(changed.Character)));
        When<PresetCopied>(static copied => CopyBuild(copied.Character.State<SkillBook>().Presets, copied));
        Fills<Loadout>(AddSkills);
        Fills((Character character, ref Share.CharacterPreset preset) => preset.skillPreset = PresetOf(character));
        Fills((Character character, ref FieldCharacter record) => record.skillPreset = PresetOf(character));
        Fills((Character character, ref InvenCharacter record) => record.charSkill = PointsOf(character));
        Fills((Character character, ref PublicCharacter record) => record.charSkill = PointsOf(character));
        Fills((Character character, ref SC_ReconnectCharacterInfo notice) => notice.charSkill = PointsOf(character));
        Fills((Character character, ref SC_CharacterLevelup notice) =>
            (notice.charAllSlotSkill, notice.freeSkillPoint) = (PresetOf(character).charSlotSkillArr!, PointsOf(character).freeSkillPoint));
    }

    /// <summary>One that the player has made himself stays.</summary>
    public static void CopyBuild<T>(Dictionary<int, T> builds, PresetCopied copied)
    {
        // TryAdd leaves an existing target alone, and nothing happens when the source was never
        // set. Both numbers then share one SkillBuild, which works because SetPreset puts a new
        // object in its place instead of changing it.
        if (builds.TryGetValue(copied.From, out var build))
            builds.TryAdd(copied.To, build);
    }

    /// <param name="preset">The active one when null.</param>
    public SkillPreset PresetOf(Character character, int? preset = null)
    {
        // Skills that the class or level does not offer are left out here, before the cost is
        // counted, so their points come free. The stored build keeps them, and they show again
        // once they are offered again. IntersectBy also lets each skill through only once.
        var (build, level) = (character.State<SkillBook>().Presets.GetValueOrDefault(preset ?? ActivePreset(character)) ?? new(), Stats.LevelRowOf(character));
        SkillInfo[] actives = [.. build.Actives.IntersectBy(ActivesOf(level), skill => skill.index)], passives = [.. build.Passives.IntersectBy(PassivesOf(level), skill => skill.index)];
        return new()
        {
            isUseSkillPreset = true,
            usedSkillPoint = (short)CostOf(actives, passives),
            charSlotSkillArr = [.. SlotsOf(character, build).Select(skill => AsLearned(skill, actives))],
            enhanceActiveSkillArr = actives,
            enhanceActiveSkillArrCount = (short)actives.Length,
            enhancePassiveSkillArr = passives,
            enhancePassiveSkillArrCount = (short)passives.Length,
        };
    }

    /// <summary>0 for a skill that the character does not have, or has not learned.</summary>
    public int LevelOf(Character character, E_SKILL_WORK_TYPE type, int skill, int? preset = null)
    {
        // An active skill that the class offers counts as its first level even if the preset never
        // raised it, and whether it is slotted plays no part. A passive one that is not listed has
        // level index 0, finds no row and ends as 0.
        var learned = PresetOf(character, preset);
        return type switch
        {
            E_SKILL_WORK_TYPE.ACTIVE when ActivesOf(Stats.LevelRowOf(character)).Contains(skill) => Tables.Find<SkillLevelData>(AsLearned(skill, learned.enhanceActiveSkillArr!).levelIndex)?.Level,
            E_SKILL_WORK_TYPE.PASSIVE => Tables.Find<SkillPassiveLevelData>(learned.enhancePassiveSkillArr!.FirstOrDefault(each => each.index == skill).levelIndex)?.Level,
            _ => null,
        } ?? 0;
    }

    /// <summary>Tells the player and those around him of the active preset's skills, after they have changed.</summary>
    public void Announce(Player? player)
    {
        if (player is null)
            return;

        // The view is taken from the active preset, so the new build has to be stored before this
        // call.
        var (character, preset) = (player.Character, PresetOf(player.Character));
        var type = (byte)ActivePreset(character);
        player.Send(new SC_CharacterSetSkillPreset { eResult = E_RESULT.SUCCESSED, charNo = character.Number, skillPresetType = type, skillPreset = preset, statusData = Stats.Of(character) });
        Stats.Send(player);
        // The player has had the fuller message with his stats; the others around him get the
        // preset alone.
        player.Actor?.Host.Broadcast(new SC_CharacterSetSkillPresetHost { charNo = character.Number, skillPresetType = type, skillPreset = preset }, except: player.Actor);
        Equipment.ReloadActor(player);
    }

    /// <summary>The sum of a column over the levels that the character has reached.</summary>
    public int Earned(Character character, Func<CharacterStatusData, int> points) =>
        Tables.Rows<CharacterStatusData>().Where(row => row.Index == character.Class && row.Level <= character.Level).Sum(points);

    /// <summary>
    /// The columns count from 1, and a 0 marks a column without a skill.
    /// </summary>
    private static IEnumerable<int> ActivesOf(CharacterStatusData level) => Enumerable.Range(1, ActiveColumns).Select(level.GetSkillIndex).Where(skill => skill > 0);

    private static IEnumerable<int> PassivesOf(CharacterStatusData level) =>
        Enumerable.Range(1, CharacterStatusData.PASSIVE_SKILL_MAX_COUNT).Select(level.GetPassiveSkillIndex).Where(skill => skill > 0);

    /// <summary>
    /// Intersect drops duplicates as well as strangers, so the counts agree only if each skill is
    /// allowed and appears once: 5, 5 among 5, 6 gives 1 against 2 and fails. An empty list passes.
    /// </summary>
    private static bool AreAllOnceAmong(IEnumerable<int> skills, IEnumerable<int> allowed) => skills.Intersect(allowed).Count() == skills.Count();

    /// <summary>
    /// The free points are the whole sum earned so far, not what is left after spending.
    /// </summary>
    private CharSkill PointsOf(Character character) =>
        new() { freeSkillPoint = (short)Earned(character, row => row.SpellPoint), paidSkillPoint = (short)character.State<SkillBook>().PaidPoints };

    /// <summary>
    /// The count is used as "the first so many slots", so the opening levels must not fall from one
    /// slot to the next. With levels 1, 1, 10 and 20, a level 12 character has slots 0 to 2.
    /// </summary>
    private int OpenSlotsOf(Character character) =>
        Enumerable.Range(0, Skill.MAX_CHAR_SLOT_SKILL_SIZE).Count(slot => character.Level >= Tables.Find<CharacterDataRecord>(character.Class)!.GetSkillSlotOpenLevel(slot));

    private int[] SlotsOf(Character character, SkillBuild build)
    {
        var (level, slots) = (Stats.LevelRowOf(character), new int[Skill.MAX_CHAR_SLOT_SKILL_SIZE]);
        foreach (var slot in Enumerable.Range(0, OpenSlotsOf(character)))
        {
            // A slot that opened after the build was saved lies past the end of the saved list and
            // takes the class's skill: with three saved and four open, slot 3 gets column 4. A
            // saved 0 is inside the list and stays empty.
            var skill = slot < build.Slots.Length ? build.Slots[slot] : level.GetSkillIndex(slot + 1);
            // A skill already placed in an earlier slot leaves this one empty, so a default cannot
            // double a skill that the player has moved. Slots not yet open keep their initial 0.
            slots[slot] = ActivesOf(level).Contains(skill) && !slots.Contains(skill) ? skill : 0;
        }
        return slots;
    }

    /// <summary>
    /// Falls back to the skill's first level. For skill 0 there is no row, so the level index is 0
    /// too, which marks an empty slot.
    /// </summary>
    private SkillInfo AsLearned(int skill, SkillInfo[] learned) =>
        learned.FirstOrDefault(each => each.index == skill, new() { index = skill, levelIndex = ActiveLevels[skill].FirstOrDefault(row => row.Level == 1)?.Index ?? 0 });

    /// <summary>
    /// A learned level costs the sum of its own row and those below: rows with 0, 1 and 2 points
    /// make level 3 cost 3. An unknown level row compares as null and adds nothing.
    /// </summary>
    private int CostOf(SkillInfo[] actives, SkillInfo[] passives) =>
        actives.Sum(skill => ActiveLevels[skill.index].Where(row => row.Level <= Tables.Find<SkillLevelData>(skill.levelIndex)?.Level).Sum(row => row.SP))
        + passives.Sum(skill => PassiveLevels[skill.index].Where(row => row.Level <= Tables.Find<SkillPassiveLevelData>(skill.levelIndex)?.Level).Sum(row => row.SP));

    private void AddSkills(Character character, ref Loadout loadout)
    {
        var preset = PresetOf(character, loadout.Preset);
        foreach (var (slot, skill) in preset.charSlotSkillArr!.Index())
        {
            // Empty slots have level index 0 and find no row; the slot numbers of the others are
            // unaffected.
            if (Tables.Find<SkillLevelData>(skill.levelIndex) is not { } level)
                continue;
            loadout.Skills[level.Index] = E_SKILL_SLOT_POS.CHARACTER_ACTIVE + slot;
            loadout.SkillDamagePerSecond += level.DRPS;
        }
        // Passive skills need no slot: each learned one adds its stats.
        foreach (var skill in preset.enhancePassiveSkillArr!)
            Tables.Find<SkillPassiveLevelData>(skill.levelIndex)?.AddStats(loadout.Status);
    }

    private void SetPreset(Player player, CS_CharacterSetSkillPreset request)
    {
        var (character, preset) = (player.Character, request.skillPreset);
        var (slots, actives, passives) = (preset.charSlotSkillArr ?? [], preset.enhanceActiveSkillArr ?? [], preset.enhancePassiveSkillArr ?? []);
        // Only the active preset can be written, so a request made for another one is refused
        // before its contents are looked at.
        var result = request.charNo != character.Number || request.skillPresetType != ActivePreset(character) ? E_RESULT.FAILED_NOT_USABLE_PRESET
            : Check(character, slots, actives, passives);
        if (result != E_RESULT.SUCCESSED)
        {
            player.Refuse<SC_CharacterSetSkillPreset>(result);
            return;
        }

        // Only the open slots are saved. Storing the closed ones as 0 would leave them empty after
        // they open, instead of giving them the class's skill. Slot levels are not saved, as
        // AsLearned derives them from the actives.
        character.State<SkillBook>().Presets[request.skillPresetType] = new() { Slots = [.. slots.Take(OpenSlotsOf(character)).Select(slot => slot.index)], Actives = actives, Passives = passives };
        Announce(player);
    }

    /// <summary>The points that the request claims to use count for nothing.</summary>
    private E_RESULT Check(Character character, SkillInfo[] slots, SkillInfo[] actives, SkillInfo[] passives)
    {
        var (level, points) = (Stats.LevelRowOf(character), PointsOf(character));
        // Empty slots are taken out before the test, as several of them may hold 0.
        if (!AreAllOnceAmong(actives.Select(skill => skill.index), ActivesOf(level)) || !AreAllOnceAmong(passives.Select(skill => skill.index), PassivesOf(level))
            || !AreAllOnceAmong(slots.Select(slot => slot.index).Where(skill => skill != 0), ActivesOf(level)))
            return E_RESULT.FAILED_SKILL_FAILED_NO_SKILL;
        // Each level row must belong to the skill it is sent with, or the cost would be counted
        // for one skill and the effect taken from another. A slot must show just the level that
        // the actives give it.
        if (actives.Any(skill => Tables.Find<SkillLevelData>(skill.levelIndex)?.SkillIndex != skill.index)
            || passives.Any(skill => Tables.Find<SkillPassiveLevelData>(skill.levelIndex)?.SkillIndex != skill.index)
            || slots.Any(slot => slot != AsLearned(slot.index, actives)))
            return E_RESULT.FAILED_WRONG_INPUT1;
        // During a transformation the same skills must stay in the same slots, though their
        // learned levels may change. SequenceEqual also demands the full number of slots.
        if (World.Get<Transformations>().IsUnderWay(character) && !slots.Select(slot => slot.index).SequenceEqual(PresetOf(character).charSlotSkillArr!.Select(slot => slot.index)))
            return E_RESULT.FAILED_SKILL_FAILED_STATE;
        if (slots.Skip(OpenSlotsOf(character)).Any(slot => slot.index != 0))
            return E_RESULT.FAILED_CHARACTER_LEVEL_LIMIT;
        // The cost is computed afresh for the whole build, not for the difference: with 30 earned
        // and 5 paid points, 35 passes and 36 does not.
        return CostOf(actives, passives) > points.freeSkillPoint + points.paidSkillPoint ? E_RESULT.FAILED_PROHIBIT : E_RESULT.SUCCESSED;
    }

    private void BuyPoints(Player player, CS_CharacterSkillPointBuy request)
    {
        var (character, book) = (player.Character, player.Character.State<SkillBook>());
        var result = E_RESULT.FAILED_WRONG_INPUT1;
        // A count of zero or less is stopped before it can reach the price. At 8 paid points and a
        // limit of 10, buying 2 goes on to payment and buying 3 does not. Points are added only
        // once the payment has succeeded.
        if (request.buyPoint > 0 && book.PaidPoints + request.buyPoint <= Tables.Config(Keys.SkillPointPurchaseLimit).IntValue
            && World.TryPay(character, out result, new AgreedPrice(new(E_PRICE_TYPE.CASH, request.buyPoint * Tables.Config(Keys.SkillPointPurchasePrice).IntValue), request.reqUseUserCash)))
            book.PaidPoints += request.buyPoint;
        // Success and failure share this reply, which carries the points as they now stand.
        player.Send(Currencies.WithTotals(character, new SC_CharacterSkillPointBuy { result = result, paidSkillPoint = book.PaidPoints }));
    }
}
