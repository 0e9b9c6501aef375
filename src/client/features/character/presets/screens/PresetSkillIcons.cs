/*
 * Shows skills of three kinds as icons in slots and list cells, and describes them in words.
 * SetSkillInfo gets the icon's name from IconOf and passes it to Show, which sets skill, level,
 * lock and sprite together; a list cell takes the same path from UpdateView.
 * UI_PresetSkillDescription chooses by the type of the skill, and each of its branches ends in its
 * own Show, which writes all the fields again.
 */
using Engine;

/// <summary>A slot of a preset: a skill of any kind, nothing, or a lock.</summary>
public abstract class UI_PresetSkillIcon : ScrollViewSlot
{
    public Image m_SkillIconImage;
    public Sprite m_EmptySprite, m_LockSprite;
    public SceneObject m_SelectedMarker;

    /// <summary>A <see cref="Skill"/>, a <see cref="SkillPassive"/> or a <see cref="SpecializeInfo"/>.</summary>
    public object? SkillInfo { get; private set; }

    public int SkillLevel { get; private set; }

    public bool IsEmpty => SkillInfo is null;

    public bool IsLocked
    {
        get;
        set
        {
            if (value)
            {
                // SetEmpty runs Show, which sets IsLocked to false and so enters this setter once
                // more. The lock sprite must therefore follow it, or the empty sprite would
                // replace it.
                SetEmpty();
                m_SkillIconImage.Sprite = m_LockSprite;
            }
            // Assigned last, so that true outlasts the false that Show has just set. Setting false
            // changes only the flag and leaves the sprite alone.
            field = value;
        }
    }

    /// <summary>What a cell of a list shows.</summary>
    public sealed record Entry(object? SkillInfo, bool IsLocked, bool IsSelected);

    public void SetEmpty() => Show(null, 0, null);

    public void SetSelectedMarker(bool enable) => m_SelectedMarker.Active = enable;

    /// <summary>
    /// Every call unlocks the slot, so a lock has to be set after the skill.
    /// </summary>
    protected virtual void Show(object? skillInfo, int skillLevel, string? iconName)
    {
        (SkillInfo, SkillLevel, IsLocked) = (skillInfo, skillLevel, false);
        m_SkillIconImage.Sprite = string.IsNullOrEmpty(iconName) ? m_EmptySprite : GameResourceManager.instance.GetSpriteFromPool(iconName);
    }
}

public abstract class UI_PresetSkillIcon<TSkill> : UI_PresetSkillIcon where TSkill : class
{
    public void SetSkillInfo(TSkill? skillInfo, int skillLevel) => Show(skillInfo, skillLevel, skillInfo is null ? null : IconOf(skillInfo));

    public override void UpdateView(object? data, bool isSelected)
    {
        // Data of another type leaves the cell as it was.
        if (data is not Entry entry)
            return;

        // A skill of another kind becomes null here and the cell looks empty. An Entry carries no
        // level, so 0 is passed.
        SetSkillInfo(entry.SkillInfo as TSkill, 0);
        // Has to follow SetSkillInfo, which clears the lock.
        IsLocked = entry.IsLocked;
        SetSelectedMarker(entry.IsSelected);
    }

    protected abstract string IconOf(TSkill skillInfo);
}

public class UI_PresetActiveSkillIcon : UI_PresetSkillIcon<Skill>
{
    /// <summary>Empty without either.</summary>
    public void SetSkillInfo(Skill? skill, SkillLevelDataBlock.Handle levelData) => SetSkillInfo(levelData.IsNull ? null : skill, levelData.IsNull ? 0 : levelData.Level);

    protected override string IconOf(Skill skillInfo) => skillInfo.Icon;
}

public sealed class UI_PresetPassiveSkillIcon : UI_PresetSkillIcon<SkillPassive>
{
    protected override string IconOf(SkillPassive skillInfo) => skillInfo.Icon;
}

public sealed class UI_PresetSpecializeSkillIcon : UI_PresetSkillIcon<SpecializeInfo>
{
    protected override string IconOf(SpecializeInfo skillInfo) => skillInfo.Data.IconName;
}

/// <summary>The skill that a weapon brings.</summary>
public sealed class UI_PresetWeaponSpecializeIcon : UI_PresetActiveSkillIcon
{
    public SceneObject m_WeaponMark;

    protected override void Show(object? skillInfo, int skillLevel, string? iconName)
    {
        // The base goes first, because IsEmpty reads the skill that it stores. A locked slot shows
        // the mark too, since locking empties it through this method.
        base.Show(skillInfo, skillLevel, iconName);
        m_WeaponMark.Active = IsEmpty;
    }
}

/// <summary>Says what a skill of any kind does.</summary>
public sealed class UI_PresetSkillDescription : BComponent
{
    [Optional] public Label? m_SkillLevelText, m_SkillNameText, m_SkillPointText, m_SkillDescriptionText;
    [Optional] public Image? m_SkillIconImage;
    [Optional] public SceneObject? m_NoSkillTagObject;

    public void SetSkillInfo(object? skillInfo, int skillLevel)
    {
        switch (skillInfo)
        {
            case Skill skill: SetActiveSkillInfo(skill, skillLevel); break;
            case SkillPassive passive: SetPassiveSkillInfo(passive, isWing: false); break;
            case SpecializeInfo info: SetSpecializeSkillInfo(info); break;
            // Null, or an object of any other type, blanks the texts and shows the tag for no
            // skill.
            default: Show(null, "", ""); break;
        }
    }

    /// <summary>
    /// A level without a row of data leaves the description empty, while the name, the icon and the
    /// level are still shown.
    /// </summary>
    public void SetActiveSkillInfo(Skill skill, int level) =>
        Show(skill.Name, SkillDataTable.instance.GetSkillLevelData(skill.Index, level) is { IsNull: false } row ? row.Description : "", skill.Icon, $"Lv.{level}");

    /// <param name="isWing">The skill of a pair of wings is always of level 1.</param>
    public void SetPassiveSkillInfo(SkillPassive passive, bool isWing) => Show(
        passive.Name, SkillDataTable.instance.GetSkillPassiveLevelData(passive.Index, isWing ? 1 : passive.Level)?.Description ?? "", passive.Icon,
        isWing ? "Lv.1" : "", isWing ? "" : $"{passive.Level}/{passive.MaxLevel}");

    /// <summary>
    /// Gives no level or points, so the defaults of Show blank what an earlier skill left in those
    /// texts.
    /// </summary>
    public void SetSpecializeSkillInfo(SpecializeInfo info) => Show(info.Data.Name, info.Data.Desc, info.Data.IconName);

    private void Show(string? name, string description, string icon, string level = "", string points = "")
    {
        // A null name, not an empty one, is what marks that there is no skill.
        m_NoSkillTagObject.ShowIf(name is null);
        m_SkillNameText.Write(name ?? "");
        m_SkillDescriptionText.Write(description);
        m_SkillLevelText.Write(level);
        m_SkillPointText.Write(points);
        m_SkillIconImage.ShowIf(icon.Length > 0);
        // The image is optional, so it is checked before a sprite is set on it.
        if (icon.Length > 0 && m_SkillIconImage.Exists())
            ItemLooks.SetSprite(m_SkillIconImage, icon);
    }
}
