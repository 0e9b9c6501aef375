/*
 * Fills the controller's skill lists from the data of the actor that owns it. InitSkillList
 * chooses the source by the owner's type: monsters, bots and other controllable objects copy a
 * data row through SetSkills, while a character is put together from weapon, specialisation,
 * preset, gear and soul items. A skill's position in its list is its identity for the timers, so
 * empty places are kept as empty entries and not left out. Once lists have changed, the maps and
 * then the timers have to follow, as InitSkillList and ReplaceToPhaseSkill both do.
 */
using Engine;
using Item = ItemDataBlock.Handle;
using Level = SkillLevelDataBlock.Handle;

// Which skills each kind of actor has.
public sealed partial class ActiveSkillController
{
    /// <summary>An item's skill has the level of the item's grade less this.</summary>
    public const int GradeOfLevelZero = 3;
    /// <summary>
    /// While transformed, a character gets this many empty slots.
    /// </summary>
    private const int TransformedSlotCount = 6;

    public void InitActiveSkill()
    {
        // The lists come first, because the timers take their number and lengths from them.
        // InitCooldown then clears old times, and the last call loads the lengths and makes all
        // ready.
        InitSkillList(false);
        InitCooldown();
        InitSkillCoolDownTime();
    }

    /// <param name="forceUpdateCooltime">Restarts the cooldown of every slot, not only of those whose skill changes.</param>
    public void InitSkillList(bool forceUpdateCooltime)
    {
        // An owner without a data record fits none of the cases below the first and keeps its old
        // skills; maps and timers are still brought up to date.
        switch (Owner)
        {
            case CharacterObject character:
                BuildCharacterSkills(character, forceUpdateCooltime);
                break;
            case MonsterObject { MonsterData.Record: { IsNotNull: true } row }:
                SetSkills(
                    [row.Attack01, row.Attack02, row.Attack03, row.Attack04],
                    [row.Skill01, row.Skill02, row.Skill03, row.Skill04, row.Skill05, row.Skill06, row.Skill07, row.Skill08, row.Skill09,
                        row.Skill10, row.SpecialSkill1, row.SpecialSkill2],
                    row.SkillFury, row.IntroSkill);
                break;
            case BotObject { BotData.Record: { } row }:
                SetSkills(
                    [row.SkillAttack01, row.SkillAttack02, row.SkillAttack03, row.SkillAttack04],
                    [row.Skill01, row.Skill02, row.Skill03, row.Skill04, row.Skill05, row.Skill06, row.Skill07, row.Skill08, row.Skill09,
                        row.Skill10, row.SkillSpecial01, row.SkillSpecial02]);
                break;
            case ControllableObject { LivingData: ControllableObjectData { Record: { } row } }:
                SetSkills([row.SkillAttack01], [row.Skill01, row.Skill02, row.Skill03, row.Skill04]);
                break;
        }

        RebuildMaps();
        // Runs after the lists are final, so that added positions get timers too.
        GrowTimers();
        if (Owner is CharacterObject && m_Parent.BController is PlayerController player)
            player.SetPlayerSkillDistCheck();
    }

    public void ReplaceToPhaseSkill(MobPhaseEntryData? phaseEntryData)
    {
        // Without phase data the present skills and their running cooldowns stay.
        if (phaseEntryData is not { } row)
            return;

        SetSkills(
            [row.Attack01, row.Attack02, row.Attack03, row.Attack04],
            [row.Skill01, row.Skill02, row.Skill03, row.Skill04, row.Skill05, row.Skill06, row.Skill07, row.Skill08, row.Skill09,
                row.Skill10, row.SpecialSkill1, row.SpecialSkill2],
            row.SkillFury, row.IntroSkill);
        RebuildMaps();
        // Unlike InitSkillList, a new phase keeps no running cooldown: the new skills all start
        // ready.
        InitCooldown();
        InitSkillCoolDownTime();
    }

    public void CheckNullAttackLevelData()
    {
        // FindIndex gives -1 when no level is missing, which fails the pattern. A gap is only
        // reported; the lists are not changed.
        if (Owner is CharacterObject && AttackLevelDatas.FindIndex(static level => level.IsNull) is >= 0 and var missing)
            CrashReporter.instance.LogException(new ArgumentNullException($"m_AttackLevelDatas[] null:{missing}", innerException: null));
    }

    /// <summary>
    /// The pair is what a SkillList holds per position. A null skill marks an empty slot.
    /// </summary>
    private static (Skill? Skill, Level Level) Entry(int skillIndex, int level = 1) =>
        (Table.GetSkill(skillIndex), Table.GetSkillLevelData(skillIndex, level));

    /// <summary>
    /// The level follows from the grade: grade 5 gives level 2, grade 3 level 0. A null item gives
    /// the empty entry.
    /// </summary>
    private static (Skill? Skill, Level Level) EntryOf(Item item) =>
        item.IsNull ? default : Entry(item.refSkillIndex1, item.grade - GradeOfLevelZero);

    /// <summary>
    /// The default row is used only when nothing is worn. It may itself be missing, so callers test
    /// the result with IsNull.
    /// </summary>
    private static Item RowOf(InvenItemClient? worn, int defaultItemIndex = 0) =>
        worn?.itemData ?? ItemDataTable.instance.GetItemFromPool(defaultItemIndex);

    /// <summary>
    /// An index without a skill still adds an entry, so the third index of a row stays the third
    /// slot.
    /// </summary>
    private static void Fill(SkillList list, params ReadOnlySpan<int> skillIndices)
    {
        list.Clear();
        foreach (var index in skillIndices)
            list.Add(Entry(index));
    }

    /// <summary>
    /// Zip pairs by position and stops at the shorter sequence: three skills with two levels give
    /// two entries.
    /// </summary>
    private static void Fill(SkillList list, IEnumerable<Skill?> skills, IEnumerable<Level> levels)
    {
        list.Clear();
        foreach (var entry in skills.Zip(levels))
            list.Add(entry);
    }

    /// <summary>
    /// A caller that omits fury and intro has both overwritten by the lookup of the invalid index,
    /// so none is left over from earlier data.
    /// </summary>
    private void SetSkills(
        ReadOnlySpan<int> attacks, ReadOnlySpan<int> slots, int fury = Skill.INVALID_SKILL_INDEX, int intro = Skill.INVALID_SKILL_INDEX)
    {
        Fill(m_Attacks, attacks);
        Fill(m_Skills, slots);
        (SkillFury, SkillLevelDataFury) = Entry(fury);
        (SkillIntro, SkillLevelDataIntro) = Entry(intro);
    }

    private void BuildCharacterSkills(CharacterObject character, bool forceUpdateCooltime)
    {
        var data = character.CharacterData;
        // Leaves before anything is cleared, so a character without a record keeps his skills.
        if (data.Record is not { } record)
            return;

        // A copy, because the list is emptied and refilled below while the old skills are still
        // needed for the comparison at the end.
        var oldSlots = Skills.ToArray();
        var wornWeapon = data.Equipments.GetEquippedItem(E_CHARACTER_EQUIP_SLOT.WEAPON);
        var weapon = RowOf(wornWeapon, record.RefItemIndexWeapon);
        m_Skills.Clear();
        SetAttacks(record, weapon);
        // While transformed, the specialisation, chain and evade skills are not touched and keep
        // their last values.
        if (UtilCode.IsAwakenTransformation(character))
        {
            while (m_Skills.Count < TransformedSlotCount)
                m_Skills.Add(default);
        }
        else
        {
            SetSpecializeSkills(data, weapon, wornWeapon);
            SetEvade(weapon);
            // SetSoulSkills reads this as the previous skill. Cleared here, a transformation it
            // finds counts as new and its timer restarts; during a transformation the old value
            // stays, and an unchanged skill keeps its time.
            SkillAwakenTransform = null;
            // The order fixes the slots: preset first, then sub weapon, then costume weapon.
            AddPresetSlots(data);
            if (!GameAppPrePlay.IsPrePlay)
                AddGearSlots(data, record);
        }
        SetSoulSkills(data, forceUpdateCooltime);

        // Compares by position up to the shorter length. If slot 2 goes from skill 101 to 205 it
        // starts a full cooldown; a slot with the same skill runs on, and an empty one is skipped.
        // A skill moved to another slot therefore restarts there.
        for (var i = 0; i < Math.Min(oldSlots.Length, Skills.Count); i++)
        {
            if (Skills[i] is { } skill && (forceUpdateCooltime || oldSlots[i]?.Index != skill.Index))
                m_Skills.Restart(i);
        }
        if (forceUpdateCooltime)
            EvadeCoolDownTimeCurrent = 0;
    }

    private void SetAttacks(CharacterDataRecord record, Item weapon)
    {
        // The record's own attacks also need a weapon row; without one the call below empties the
        // attacks.
        if (weapon.IsNotNull && record.IsAwakenAttak())
            Fill(m_Attacks, record.SkillIndexAttack1, record.SkillIndexAttack2, record.SkillIndexAttack3, record.SkillIndexAttack4);
        else
            SetAttacks(weapon);
    }

    private void SetAttacks(Item weapon)
    {
        if (weapon.IsNull)
            m_Attacks.Clear();
        else
            Fill(m_Attacks, weapon.refSkillIndexAttack1, weapon.refSkillIndexAttack2, weapon.refSkillIndexAttack3,
                weapon.refSkillIndexAttack4);
    }

    private void SetEvade(Item weapon)
    {
        // Without a weapon the evade skill stays as it was.
        if (weapon.IsNull)
            return;

        (SkillEvade, SkillLevelDataEvade) = Entry(weapon.RefSkillIndexEvade);
        // Looks at the attack levels, so SetAttacks must have run before.
        CheckNullAttackLevelData();
    }

    private void SetSpecializeSkills(CharacterObjectData data, Item weapon, InvenItemClient? wornWeapon)
    {
        Fill(m_SkillSpecialize, data.GetCurrentSpecializeSkills(), data.GetCurrentSpecializeSkillLevelDatas());
        if (weapon.IsNotNull)
        {
            // An ethos weapon lends the skill of the weapon set into it, not its own. The entry is
            // added last, so its place depends on how many specialisation skills precede it.
            var isEthos = weapon.SubType == E_ITEM_SUB_TYPE.EQUIP_ETHOS_WEAPON;
            m_SkillSpecialize.Add(EntryOf(isEthos ? RowOf(wornWeapon?.EthosSkillEquipWeapon) : weapon));
        }
        Fill(m_SkillSpecializeChain, data.GetCurrentSpecializeChainSkills(), data.GetCurrentSpecializeChainSkillLevelDatas());
    }

    private void AddPresetSlots(CharacterObjectData data)
    {
        foreach (var slot in data.Preset.SkillPreset.charSlotSkillArr ?? [])
        {
            // An empty or repeated slot still takes its place. Preset skills 11, 0, 11 become 11,
            // empty, empty, and the slots behind them do not move.
            var isEmpty = slot.index == 0 || slot.levelIndex == 0 || m_Skills.Has(slot.index);
            // Here levelIndex names the level row directly, whereas Entry looks it up by skill and
            // level.
            m_Skills.Add(isEmpty ? default : (Table.GetSkill(slot.index), Table.GetSkillLevelData(slot.levelIndex)));
        }
    }

    /// <summary>The skills of the sub weapon and of the costume weapon.</summary>
    private void AddGearSlots(CharacterObjectData data, CharacterDataRecord record)
    {
        var subWeapon = RowOf(data.Equipments.GetEquippedItem(E_CHARACTER_EQUIP_SLOT.SUBWEAPON), record.RefItemIndexSubWeapon);
        // An index of 1 or more from the options replaces the sub weapon's skill, even in an arena
        // for player fights, where that slot is otherwise empty.
        var forced = GameApp.instance.m_SkillOption.m_Skill5_Index;
        m_Skills.Add(forced >= 1 ? Entry(forced) : SceneManager.instance.IsArenaPvpScene() ? default : EntryOf(subWeapon));
        // Both lines add one entry whatever is worn, so the costume's skill always follows
        // directly on the sub weapon's.
        m_Skills.Add(EntryOf(RowOf(data.Equipments.GetEquippedCostume(E_CHARACTER_COSTUME_SLOT.WEAPON))));
    }

    /// <summary>The transformation and its attack come with a full set of soul items.</summary>
    private void SetSoulSkills(CharacterObjectData data, bool forceUpdateCooltime)
    {
        // Read before the assignment below overwrites it.
        var previous = SkillAwakenTransform;
        var hasWeapon = data.Equipments.GetEquippedSoulItem(E_CHARACTER_SOUL_ITEM_SLOT.WEAPON) is not null;
        // Without a soul weapon the row stays null, which empties both the transformation and its
        // attack. Both come from the top piece, with the same level.
        var top = hasWeapon ? RowOf(data.Equipments.GetEquippedSoulItem(E_CHARACTER_SOUL_ITEM_SLOT.TOP)) : default;
        (SkillAwakenTransform, SkillLevelDataAwakenTransform) = EntryOf(top);
        (SkillAwakenTransformAttack, SkillLevelDataAwakenTransformAttack) = top.IsNull
            ? default
            : Entry(top.refSkillIndex2, top.grade - GradeOfLevelZero);
        if (SkillAwakenTransform is not null && (forceUpdateCooltime || previous?.Index != SkillAwakenTransform.Index))
            AwakenTransformCoolDownTimeCurrent = 0;
    }
}
