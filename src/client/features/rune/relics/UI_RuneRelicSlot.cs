/*
 * Draws one slot of a relic: its type, lock level, rune and reinforcement. The relic view calls
 * UpdateView with everything the slot shows and hears of presses through Click, which carries the
 * index from the last UpdateView. Arrows, tags and the flash are separate from that: they keep
 * their state through a redraw until their own methods change them.
 */
using System.Numerics;
using Engine;

/// <summary>A slot of a relic. While a rune is chosen it also shows what the rune would change there.</summary>
public sealed class UI_RuneRelicSlot : BComponent
{
    private int m_SlotIndex;

    public Label m_TextLockLevel, m_TextReinforce;
    public Image m_ImageSlotType, m_ImageRuneStone, m_ImageRuneSymbol, m_EffectArrowUp, m_EffectArrowDown;
    public SceneObject m_NormalTag, m_BestTag, m_SetEffect, m_tagLock, m_Effect;
    public Sprite m_SpriteSlotType_Attack, m_SpriteSlotType_Defence, m_SpriteSlotType_Special, m_SpriteSlotType_All;
    public Vector3[] m_EffectArrow_PathUp = [], m_EffectArrow_PathDown = [];
    public float m_Effect_Duration = 2;

    public XAction<int> Click { get; } = new();

    /// <summary>The chosen rune may go here.</summary>
    public bool EnablePointer { get; set; }

    public void OnClick() => Click.DoEach(m_SlotIndex);

    public void UpdateView(int index, RuneSlotType type, int limitLevel, InvenItemClient? rune, bool useSetItem)
    {
        m_SlotIndex = index;
        // A type without a sprite of its own leaves the current sprite in place.
        m_ImageSlotType.Sprite = type switch
        {
            RuneSlotType.ATTACK => m_SpriteSlotType_Attack,
            RuneSlotType.BUFF => m_SpriteSlotType_Special,
            RuneSlotType.DEFENCE => m_SpriteSlotType_Defence,
            RuneSlotType.SHARED => m_SpriteSlotType_All,
            _ => m_ImageSlotType.Sprite,
        };
        // Shown only while the character is below the limit; with none selected the comparison is
        // false and the label is hidden.
        m_TextLockLevel.Owner.Active = CharacterManager.instance.GetSelectedCharacterObjectData()?.Level < limitLevel;
        m_TextLockLevel.Text = TextEnum.MESSAGE_UI_RuneRelicSlot_01.Text() + limitLevel;
        m_SetEffect.Active = useSetItem;
        m_tagLock.Active = rune is { isLock: true };
        m_ImageRuneStone.Owner.Active = m_ImageRuneSymbol.Owner.Active = rune is not null;
        // Comes before the exit for empty slots, so that a removed rune's number goes too. A rune
        // of level 4 counts as 3, and an empty slot counts as level 1, thus 0.
        m_TextReinforce.Text = ItemLooks.Plus((rune?.level ?? 1) - 1);
        if (rune is null)
            return;

        ItemLooks.SetSprite(m_ImageRuneStone, rune.itemData.GetRuneStoneSpriteName());
        m_ImageRuneStone.Color = ItemDataBlock.Handle.GetRuneSymbolColor(rune.grade);
        ItemLooks.SetSprite(m_ImageRuneSymbol, rune.icon_name);
        m_TextReinforce.Color = RuneDataTable.instance.IsFull(rune.grade, rune.level) ? Color.FromRgb(0xFFA000) : Color.White;
    }

    /// <summary>Flashes, as a rune has just gone in.</summary>
    public void ShowEffect(int delta)
    {
        m_Effect.Active = true;
        After(m_Effect_Duration, () => m_Effect.Active = false);
    }

    /// <summary>
    /// One rune can raise one total and lower another. Deltas of 5 and -3 show both arrows, moved
    /// apart in opposite directions; 5 and 0 show only the upper one, in its usual place.
    /// </summary>
    public void ShowArrowEffect(params ReadOnlySpan<int> deltas)
    {
        var (rises, falls) = (false, false);
        foreach (var delta in deltas)
            (rises, falls) = (rises || delta > 0, falls || delta < 0);
        ShowArrow(m_EffectArrowUp, m_EffectArrow_PathUp, rises, falls ? -EquipCandidateScoreAnimation.Apart : 0);
        ShowArrow(m_EffectArrowDown, m_EffectArrow_PathDown, falls, rises ? EquipCandidateScoreAnimation.Apart : 0);
    }

    /// <summary>
    /// Exactly one of the two tags is on afterwards; HideTagEffect is the way to have neither.
    /// </summary>
    public void ShowTagEffect(bool isBest) => (m_BestTag.Active, m_NormalTag.Active) = (isBest, !isBest);

    public void HideTagEffect() => m_BestTag.Active = m_NormalTag.Active = false;

    public void HideArrowEffect()
    {
        HideTagEffect();
        // No deltas means neither a rise nor a fall, which hides both arrows.
        ShowArrowEffect();
    }

    /// <summary>
    /// Shifts a copy of the path along X. The template's own points stay as they are, so repeated
    /// calls do not add up.
    /// </summary>
    private static void ShowArrow(Image arrow, Vector3[] path, bool isShown, float aside) =>
        new EquipCandidateScoreAnimation { m_MovePath = System.Array.ConvertAll(path, point => point + aside * Vector3.UnitX) }.Show(arrow, isShown);
}
