/*
 * Fills a fixed row of icon places with the attributes of a dungeon. Both entry methods end in
 * Show, which takes lists of attribute types and values, fills places from the left and hides
 * those that remain. Each place, an AttributeIcon, reports whether it could be filled, and that
 * answer decides whether Show moves on to the next.
 */
using Engine;

/// <summary>The attributes that a dungeon asks for: one for an ordinary dungeon, several with their values for an event's.</summary>
public sealed class UI_AttributeIcons : BComponent
{
    public AttributeIcon[] m_Icons = [];

    public void SetIndunRuleData(IndunRuleData? rule)
    {
        // An event dungeon without an event rule falls through to the second branch and shows its
        // own single attribute. A null rule leaves the icons as they are.
        if (rule is { IsEvent: true } && EventDungeonManager.instance.GetEventDungeonRuleData(rule.RefMapIndex) is { } eventRule)
            SetEventDungeonRuleData(eventRule);
        else if (rule is not null)
            Show([(int)rule.attribute_type], []);
    }

    public void SetEventDungeonRuleData(EventDungeonRuleData? eventRule)
    {
        if (eventRule is not null)
            Show(eventRule.DisplayAttributeTypes, eventRule.DisplayAttributeValues);
    }

    private void Show(int[] types, int[] values)
    {
        // Counts filled places, not types read, so a type without a row leaves no gap: of three
        // types whose second has no row, the first and third take places 0 and 1. Types beyond the
        // number of places are not shown.
        var taken = 0;
        for (var i = 0; i < types.Length && taken < m_Icons.Length; i++)
        {
            // The value is looked up by i, the type's own position, not by taken, or a skipped
            // type would shift the numbers. A missing value becomes 0, which shows no number.
            if (m_Icons[taken].SetAttributeInfoData(AttributeInfoDataTable.instance.GetItemFromPool(types[i]), values.ElementAtOrDefault(i)))
                taken++;
        }

        // Places used by an earlier dungeon would otherwise stay visible.
        foreach (var free in m_Icons.Skip(taken))
            free.IconObject.ShowIf(false);
    }
}

/// <summary>One place of <see cref="UI_AttributeIcons"/>.</summary>
[Record]
public sealed class AttributeIcon
{
    [Optional] public SceneObject? IconObject;
    [Optional] public Image? AttributeImage;
    [Optional] public Label? AttributeName;
    [Optional] public Label? AttributeValue;

    /// <returns>Whether it was filled.</returns>
    public bool SetAttributeInfoData(AttributeInfoData? row, int targetValue = 0)
    {
        // Returns before touching any control, so the same place can be offered to the next type.
        if (row is null)
            return false;
        // Each part is optional, so a layout may leave out the picture, the name or the value.
        if (AttributeImage.Exists())
            DungeonLooks.ShowIcon(AttributeImage, row);
        if (AttributeName.Exists())
            (AttributeName.Text, AttributeName.Color) = (TextDataTable.instance.GetText(row.NameTextIndex), row.AttributeColor);
        if (AttributeValue.Exists())
            ShowValue(AttributeValue, row, targetValue);
        IconObject.ShowIf(true);
        return true;
    }

    private static void ShowValue(Label label, AttributeInfoData row, int target)
    {
        (label.Text, label.Color) = (target < 1 ? "" : StringUtil.StringThousandsSeperate(target), row.AttributeColor);
        // Replaces the attribute's colour with the one that compares the character's damage value
        // to the target, which serves as both least and most. Without a character, the number
        // keeps the attribute's colour.
        if (target >= 1 && DungeonAccess.Character is { } character)
            DungeonLooks.ShowNeed(label, (int)character.StatusCurrent.GetValue(UtilCode.GetDamageStatusTypeByAttributeType((E_ATTRIBUTE_OPTION_TYPE)row.AttributeType)), target, target);
    }
}
