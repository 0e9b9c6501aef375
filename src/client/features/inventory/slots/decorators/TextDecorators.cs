/*
 * Writes an item's name, grade, level, count, enchant level and stat gain onto the labels of a
 * slot. Each class overrides UpdateView, which reads the item, then either fills its labels or
 * hides a label or the whole object, and reports the outcome as a bool. The formats and colours
 * come from ItemLooks and ItemDataTable, so the classes mainly decide when a text applies. A few
 * keep state between draws: a starting position, the last count written, and a cache of gain texts
 * that the instances share.
 */
using Brask;
using Engine;
using static E_ITEM_TYPE;
using static ItemLooks;

// Names, grades and numbers.

public sealed class UI_ItemExpressionFrame : UI_ItemExpression
{
    public Label m_name, m_grade, m_level;

    /// <summary>
    /// Static so that UI_ItemThumbnailDecoFrame can fill the same three labels. A null item gives
    /// empty texts in white; an item without invenItemClient still gets its name and grade, but an
    /// empty level.
    /// </summary>
    public static void Draw(ItemClient? item, Label name, Label grade, Label level)
    {
        var color = item is null ? Color.White : ItemDataTable.GetGradeColor(item);
        SetText(name, item?.item_name ?? "", color);
        SetText(grade, item is null ? "" : ItemDataTable.GetGradeText(item.grade), color);
        level.Text = item?.invenItemClient is { } owned ? Number(owned.level) : "";
    }

    public override bool UpdateView(ItemClient? item)
    {
        Draw(item, m_name, m_grade, m_level);
        // True even for a null item, since this frame empties its labels instead of hiding.
        return true;
    }
}

public sealed class UI_ItemExpressionFrameSimple : UI_ItemExpression
{
    public Label m_textCount;

    public override bool UpdateView(ItemClient? item)
    {
        m_textCount.Text = Number(item?.stack_count ?? 0);
        // A single item shows no number. With a null item the comparison is false, so the label
        // goes off as well.
        return m_textCount.Enabled = item?.stack_count > 1;
    }
}

public sealed class UI_ItemExpressionItemName : UI_ItemExpression
{
    public Label m_itemName;

    public override bool UpdateView(ItemClient? item)
    {
        // The old text may stay for a null item, because the object is hidden just below.
        if (item is not null)
            SetText(m_itemName, item.item_name, ItemDataTable.GetGradeColor(item));
        return Show(item is not null);
    }
}

/// <summary>Names only those rewards that stand for several things.</summary>
public sealed class UI_ItemExpressionItemName_SmallSlot : UI_ItemExpression
{
    /// <summary>Of the count and the level, which bundles lack.</summary>
    private const float HeightOfNumbers = 17;

    /// <summary>
    /// The label's Y before any shift, read on the first draw that gets past the type check. Each
    /// later draw starts from it, so the offset does not add up when the slot is drawn again.
    /// </summary>
    private float? m_lowest;

    public Label m_itemName;

    public override bool UpdateView(ItemClient? item)
    {
        // Only the label is switched here and below; the object itself stays as it is.
        if (item is not RewardItem { HidingSlotName: false } reward || reward.info.Type.IsReturnSingleItem())
            return SetShown(m_itemName, false);
        var box = Box.Of(m_itemName.Owner);
        m_lowest ??= box.Place.Y;
        // From a starting Y of 40, a bundle stays at 40 and any other reward goes to 57.
        box.Place = box.Place with { Y = m_lowest.Value + (IsBundle(reward) ? 0 : HeightOfNumbers) };
        SetText(m_itemName, reward.item_name, ItemDataTable.GetGradeColor(reward));
        return SetShown(m_itemName, true);
    }
}

public sealed class UI_ItemExpressionItemShowName : UI_ItemExpression
{
    public Label m_ItemShowName;

    public override bool UpdateView(ItemClient? item)
    {
        if (item is not RewardItem { HasShowName: true, item_name: var name })
            return SetShown(m_ItemShowName, false);

        // Without the config row the limit is int.MaxValue, so no name is cut.
        var limit = ClientConfigDataTable.instance.Get("IconShowNameMaxChar")?.IntValue ?? int.MaxValue;
        // The cut leaves one character less than the limit and then adds the replacement text:
        // with a limit of 8, a name of 10 characters keeps 7. Math.Max keeps the range valid when
        // the limit is 0 or less.
        var shown = name.Length <= limit ? name : name[..Math.Max(limit - 1, 0)] + Text(TextEnum.UI_COMMON_REPLACETEXT);
        SetText(m_ItemShowName, shown, ItemDataTable.GetGradeColor(item));
        return SetShown(m_ItemShowName, true);
    }
}

public sealed class UI_ItemExpressionPackage : UI_ItemExpression
{
    public Label m_Description;

    public override bool UpdateView(ItemClient? item)
    {
        if (item is null)
            return Hide();

        // The unit word follows the count, except for coin rewards, which show the bare number.
        var unit = item is RewardItem { info.Type: E_REWARD_TYPE.COIN } ? "" : Text(TextEnum.SHOPMANAGER_COUNT);
        // A count of zero or less leaves the name alone.
        m_Description.Text = item.stack_count > 0 ? $"{item.item_name} {StringUtil.StringThousandsSeperate(item.stack_count)}{unit}" : item.item_name;
        return Show(true);
    }
}

public sealed class UI_ItemExpressionGradeText : UI_ItemExpression
{
    public Label m_grade;

    public override bool UpdateView(ItemClient? item)
    {
        if (item is null || !HasGrade(item))
            return SetShown(m_grade, false);

        // The cap serves the text lookup only; the colour below is taken from the item itself.
        var grade = Math.Min(item.grade, TopGrade);
        // A bundle without invenItemClient gives a null type here and so falls through to the
        // general grade text.
        var text = item.invenItemClient?.itemData.Type switch
        {
            PET => ItemDataTable.GetPetGradeText(grade),
            MOONSTONE => ItemDataTable.GetMoonstoneGradeText(grade),
            _ => ItemDataTable.GetGradeText(grade),
        };
        SetText(m_grade, text, ItemDataTable.GetGradeColor(item));
        return SetShown(m_grade, true);
    }

    /// <summary>
    /// A bundle is judged by its own grade, and gets no grade text when it has a show name.
    /// Anything else is judged by its item type, where a null type gives false.
    /// </summary>
    private static bool HasGrade(ItemClient item) => item is RewardItem reward && IsBundle(reward)
        ? !reward.HasShowName && ItemDataTable.IsValidGrade(reward.grade)
        : item.invenItemClient?.itemData.Type is EQUIP or ESSENCE or RUNE or SOULSTONE or MOONSTONE or PET or PET_EQUIP or COSTUME or COSTUME_ESSENCE;
}

public sealed class UI_ItemExpressionLevel : UI_ItemExpression
{
    [Optional] public Image? m_levelBack;
    [Optional] public Label? m_Item, m_Rune;

    public override bool UpdateView(ItemClient? item)
    {
        if (Lasting(item) is not { } owned)
            return Hide();

        // RUNE is not in this list, so the level label and the rune label are never both asked
        // for.
        var hasLevel = owned.itemData.Type is EQUIP or COSTUME or SOULSTONE or PET or PET_EQUIP;
        SetShown(m_levelBack, hasLevel);
        if (SetShown(m_Item, hasLevel))
            m_Item.Text = Number(owned.level);
        // A rune is shown one below its stored level: level 4 is written as Plus(3).
        if (SetShown(m_Rune, owned.itemData.Type == RUNE))
            m_Rune.Text = Plus(owned.level - 1);
        return Show(true);
    }
}

public sealed class UI_ItemExpressionLevelForOverLevelBook : UI_ItemExpression
{
    public Image m_ImageBack;
    public Label m_TextLevel;

    public override bool UpdateView(ItemClient? item)
    {
        // Written on each draw, as 0 without an item; only the image depends on the serial.
        m_TextLevel.Text = Number(item?.invenItemClient?.level ?? 0);
        return SetShown(m_ImageBack, item?.invenItemClient?.IsValidSerial() == true);
    }
}

/// <summary>The enchant level.</summary>
public sealed class UI_ItemExpressionItemUp : UI_ItemExpression
{
    public Label m_up;

    public override bool UpdateView(ItemClient? item)
    {
        // A moonstone gets an empty text here, as UI_ItemExpressionMoonstoneBonusEnchant writes
        // its number from the level instead.
        m_up.Text = item?.invenItemClient is { itemData.Type: not MOONSTONE } owned ? Plus(owned.enchant_level) : "";
        return true;
    }
}

public sealed class UI_ItemExpressionMoonstoneBonusEnchant : UI_ItemExpression
{
    public Label m_Text;

    public override bool UpdateView(ItemClient? item)
    {
        if (Lasting(item) is not { itemData.Type: MOONSTONE } stone)
            return Hide();
        m_Text.Text = Plus(stone.level);
        return Show(true);
    }
}

public sealed class UI_ItemExpressionMoonstoneCompletion : UI_ItemExpression
{
    public Label m_Text;

    public override bool UpdateView(ItemClient? item)
    {
        if (Lasting(item) is not { itemData.Type: MOONSTONE } stone)
            return Hide();
        // The cast drops the fraction, so 99.9 reads as 99% and a stone short of completion does
        // not show 100%.
        m_Text.Text = Number((int)MoonstoneManager.GetCompletionInPercentage(stone, 0)) + "%";
        return Show(true);
    }
}

public sealed class UI_ItemExpressionRuneStatus : UI_ItemExpression
{
    public Label m_TextValue;

    public override bool UpdateView(ItemClient? item)
    {
        // Zero, a negative value and a missing item all fail this pattern, so the arrow only ever
        // marks a gain.
        if (item?.invenItemClient is not { MoreValue_IfEquip: > 0 } rune)
            return Hide();
        m_TextValue.Text = "▲" + StringUtil.StringThousandsSeperate((int)rune.MoreValue_IfEquip);
        return Show(true);
    }
}

public sealed class UI_ItemExpressionUseItemCount : UI_ItemExpression
{
    public Label m_UseItemCount;

    public override bool UpdateView(ItemClient? item)
    {
        // Both conditions must hold: a material with nothing set for use hides the object, and so
        // does any other type with a use count.
        if (Lasting(item) is not { UseItemCount: > 0, itemData.Type: MATERIAL or PET_MATERIAL } owned)
            return Hide();
        m_UseItemCount.Text = $"(-{Number(owned.UseItemCount)})";
        return Show(true);
    }
}

public sealed class UI_ItemExpressionItemCount : UI_ItemExpression
{
    /// <summary>
    /// The count that the label's text was built for, so that an unchanged count builds no new
    /// string. Only counts above zero reach the comparison, so -1 makes the first draw write the
    /// text.
    /// </summary>
    private int m_appliedItemCount = -1;

    public Label m_itemCount;

    public override bool UpdateView(ItemClient? item)
    {
        // CollectItemCount goes first when it is above zero, otherwise stack_count is used. A
        // result of zero or less hides the object.
        if (item is null || !IsCounted(item) || (item.CollectItemCount > 0 ? item.CollectItemCount : item.stack_count) is not (> 0 and var count))
            return Hide();

        // Set outside the count check, because two rewards with the same count can differ in
        // colour.
        m_itemCount.Color = (item as RewardItem)?.CountTextColor ?? Color.White;
        if (count != m_appliedItemCount)
            (m_appliedItemCount, m_itemCount.Text) = (count, "x" + StringUtil.StringThousandsSeperate(count));
        return Show(true);
    }

    /// <summary>Of what does not stack the player has one in each slot, but a reward may be several.</summary>
    private static bool IsCounted(ItemClient item) => (item is not RewardItem reward || reward.show_stack_count && !IsBundle(reward))
        && (item is RewardItem { stack_count: > 1 } || item.invenItemClient?.itemData.Type is not (EQUIP or COSTUME or ESSENCE or RUNE or SOULSTONE or PET
            or PET_EQUIP or MOONSTONE or ESSENCE_OVERLV or COSTUME_ESSENCE or SOUL_ITEM_EQUIP));
}

/// <summary>What wearing the item would gain.</summary>
public sealed class UI_ItemExpressionStats : UI_ItemExpression
{
    private static readonly Color GainColor = Color.FromRgb(0x3CF0B4);
    /// <summary>
    /// Keyed by the gain and shared by the instances, so slots with the same gain reuse one string.
    /// Nothing here removes entries.
    /// </summary>
    private static readonly Dictionary<int, string> GainTexts = [];

    public Label m_stat;

    /// <summary>For the lesson, which has the player wear it at once.</summary>
    public UI_InputMaskTarget m_Wearable;

    public override bool UpdateView(ItemClient? item)
    {
        // The tests run from left to right, so the gain is worked out last, and only for gear that
        // is not worn and has no other-class text.
        if (item?.invenItemClient is not { itemData.Type: EQUIP or SOUL_ITEM_EQUIP } owned || Character is not { } character
            || character.Equipments.IsEquipped(owned) || OtherClassText(owned, character) is not null || GainOf(owned, character) is not (> 0 and var gain))
            return Hide();

        if (!GainTexts.TryGetValue(gain, out var text))
            GainTexts[gain] = text = "▲" + StringUtil.StringThousandsSeperate(gain);
        SetText(m_stat, text, GainColor);
        // The gain is shown even when the level is too low; only the mask target depends on it.
        // For a limitLv of 40, a character of level 39 sees the gain without the target, and level
        // 40 turns the target on.
        m_Wearable.Enabled = owned.itemData.limitLv <= character.Level;
        return Show(true);
    }

    /// <summary>
    /// Prefers the delta stored on the item. A marked item is calculated first and its mark
    /// cleared, so that the next draw can use the stored value.
    /// </summary>
    private static int GainOf(InvenItemClient item, CharacterObjectData character)
    {
        if (item.IsNeedUpdateDelta)
        {
            item.CalculateDelta();
            item.IsNeedUpdateDelta = false;
        }
        if (item.IsDeltaCalculated)
            return item.StatDelta;

        // Reached when the item still has no stored delta. The call below is given only the item,
        // so the character's status is calculated before it; the result is not stored here, and
        // another draw repeats both steps.
        character.CalcStatusCurrent();
        return UtilCode.CalculateStatDelta(item);
    }
}
