/*
 * Fills a popup with the stats and skill icons of one character, and opens a skill's own popup
 * when its icon is clicked. Show has to come first, because it stores the TargetObject from which
 * SkillAt looks up skills for the icons and the clicks. The stats are read once and not bound, so
 * they stay as they were at that moment.
 */
using System.Globalization;
using Engine;
using static SystemDefine.SpecialSpriteNames;

/// <summary>Level, health, strength and skills of a character who stands nearby.</summary>
public sealed class UI_FriendRequest_Popup : UIPopup
{
    public Image m_uiCharacterIcon;
    public Label m_uiTextStats;
    [Optional] public Label? m_uiTextStatsUser;
    [Optional] public Label? m_uiTextValueUser;
    public List<Image> m_uiSkillList = [];

    public CharacterObject? TargetObject { get; private set; }

    public void Show(CharacterObject target)
    {
        TargetObject = target;
        var data = target.CharacterData;
        var sprites = GameResourceManager.instance;
        m_uiCharacterIcon.Sprite = sprites.GetSpriteFromPool(data.PrefabFileName);
        m_uiTextStats.Text = string.Create(
            CultureInfo.CurrentCulture, $"{data.Level}\n{data.Health.Value}/{data.MaxHealth.Value}\n{data.TotalAttack}\n{data.TotalDefence}");
        m_uiTextStatsUser.ShowIf(false);
        m_uiTextValueUser.ShowIf(false);
        // Image 0 shows skill 1, so the skill at index 0 is left out. A slot without a skill or
        // icon gets the locked sprite.
        for (var i = 0; i < m_uiSkillList.Count; i++)
            m_uiSkillList[i].Sprite = sprites.GetSpriteFromPool(SkillAt(i + 1)?.Icon ?? SkillSlotLocked);
    }

    public void OnClick_Skill1() => PopupUISkillUp(SkillAt(1));

    public void OnClick_Skill2() => PopupUISkillUp(SkillAt(2));

    public void OnClick_Skill3() => PopupUISkillUp(SkillAt(3));

    public static void PopupUISkillUp(Skill? skill)
    {
        // A click on an empty slot arrives as null and opens nothing.
        if (skill is not null && UIManager.instance.New<UI_SkillUp_Popup>() is var popup && popup.Exists())
            popup.UpdateView(skill.Index, skillLevel: 1, showSkillLevel: true);
    }

    /// <summary>
    /// Null when the target is gone, has no skill controller, or has too few skills; with three
    /// skills, index 3 is already past the end.
    /// </summary>
    private Skill? SkillAt(int index) => TargetObject.Exists() ? TargetObject.Controllers.ActiveSkillController?.Skills.ElementAtOrDefault(index) : null;
}
