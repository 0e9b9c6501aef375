/*
 * Draws one slot of a moonstone page from the equipments it belongs to and the moonstone that the
 * player may be about to equip. Init binds it to its row and draws it without a candidate; after
 * that UpdateView reads everything anew, so it can be called after any change. The slot does not
 * decide what a press means but hands itself to the callback given in Init. Its own light is made
 * when it is first switched on and then only shown or hidden.
 */
using System.Numerics;
using Engine;

/// <summary>A slot of a moonstone page. While the player has chosen a moonstone, it shows whether that one fits and what it would change.</summary>
public sealed class UI_MoonstoneRegionSlot : BComponent
{
    private UIEffect? m_ActiveSlotEffect;
    private Action<UI_MoonstoneRegionSlot> m_OnClickSlot = null!;

    public Label m_RegionText, m_LockText;
    public SceneObject m_LockObject, m_HasEquipableMoonstoneIndicatorObject, m_EquipObject, m_EquipCandidateGuideObject;
    public UI_Gauge m_CompletionGauge;
    public SceneObject m_EquipCandidateScoreUpTransform, m_EquipCandidateScoreDownTransform;
    public Image m_EquipCandidateScoreUpImage, m_EquipCandidateScoreDownImage;
    public EquipCandidateScoreAnimation m_EquipCandidateScoreUpAnimation = new(), m_EquipCandidateScoreDownAnimation = new();
    public Image m_IconImage, m_BackgroundIconImage;
    public Button m_Button;

    public AbstractMoonstoneEquipments MoonstoneEquipments { get; private set; } = null!;
    public MoonstoneSlotData SlotData { get; private set; } = null!;

    /// <summary>Slots of others count as open.</summary>
    public bool IsLocked { get; private set; }
    public InvenItemClient? EquippedMoonstone { get; private set; }

    private static MoonstoneManager Manager => MoonstoneManager.instance;

    public void Init(AbstractMoonstoneEquipments moonstoneEquipments, MoonstoneSlotData slotData, Action<UI_MoonstoneRegionSlot> onClickSlot)
    {
        (MoonstoneEquipments, SlotData, m_OnClickSlot) = (moonstoneEquipments, slotData, onClickSlot);
        m_RegionText.Text = slotData.Description;
        ItemLooks.SetSprite(m_BackgroundIconImage, slotData.SlotBackgroundImage);
        m_BackgroundIconImage.Color = slotData.SlotBackgroundColor;
        UpdateView(null);
    }

    public void UpdateView(InvenItemClient? equipCandidateMoonstone)
    {
        var isPlayers = MoonstoneEquipments.IsPlayerMoonstoneEquipments;
        IsLocked = !MoonstoneEquipments.IsOpenedSlot(SlotData);
        EquippedMoonstone = MoonstoneEquipments.GetEquippedMoonstoneAt(SlotData);
        // Only the player's own slots can fit. Being locked does not count here, so a locked slot
        // can still show the guide, though never the arrows.
        var (isFilled, fits) = (EquippedMoonstone is not null, isPlayers && MoonstoneManager.IsCompatibleSlot(SlotData, equipCandidateMoonstone));

        m_LockObject.Active = m_LockText.Owner.Active = IsLocked;
        ItemLooks.SetSprite(m_IconImage, EquippedMoonstone?.icon_name);
        m_IconImage.Owner.Active = m_EquipObject.Active = isFilled;
        m_BackgroundIconImage.Owner.Active = !isFilled;
        // The mark says that the player owns something for this empty slot, whatever the candidate
        // is.
        m_HasEquipableMoonstoneIndicatorObject.Active = !isFilled && isPlayers && Manager.HasAnyEquipableMoonstone(SlotData);

        m_EquipCandidateGuideObject.Active = fits;
        // Totals are compared only where one moonstone would replace another in an open slot.
        // Elsewhere the change stays (0, 0).
        var change = fits && !IsLocked && isFilled ? CalcDeltaScores(equipCandidateMoonstone!) : default;
        // An empty open slot that fits always points up, without calculating. A filled one may
        // point both ways: a change of +12 attack and -3 defence shows both arrows, and (0, 0)
        // shows none.
        ShowScoreEffect(fits && !IsLocked && (!isFilled || change.Attack > 0 || change.Defence > 0), change.Attack < 0 || change.Defence < 0);

        // The gauge makes room for the guide while the candidate fits.
        m_CompletionGauge.SetActiveObject(isFilled && !fits);
        // The maximum is kept at 1 or more, so a moonstone without completion gives 0 of 1 and not
        // 0 of 0.
        m_CompletionGauge.Initialize(EquippedMoonstone?.exp ?? 0, Math.Max(1, MoonstoneManager.GetMaxCompletionOf(EquippedMoonstone)));
    }

    /// <param name="centre">Where the effect comes from.</param>
    public void SetSlotEffectOn(bool on, SceneObject? centre)
    {
        // The centre matters only when the effect is made; later calls reuse the angle. If the
        // prefab could not be loaded, the next switching on tries again.
        if (on && !m_ActiveSlotEffect.Exists())
        {
            m_ActiveSlotEffect = UI_MoonstonePage.CreateEffect("slot", SlotData.SlotEffectPrefab, Owner);
            if (m_ActiveSlotEffect.Exists() && centre.Exists())
            {
                var outwards = Owner.Position - centre.Position;
                // The effect is turned to point away from the centre. Atan2 counts from the right
                // and the 90 degrees are taken off to count from the top: a slot straight above
                // gives 90 - 90 = 0, one to the right 0 - 90 = -90.
                m_ActiveSlotEffect.Owner.LocalAngles = new(0, 0, float.RadiansToDegrees(MathF.Atan2(outwards.Y, outwards.X)) - 90);
            }
        }
        m_ActiveSlotEffect.ShowIf(on);
    }

    /// <summary>
    /// The callback is read at the press and not now, because Init sets it only after the slot has
    /// been created.
    /// </summary>
    protected override void WhenCreated() => m_Button.OnClick.Add(() => m_OnClickSlot(this));

    private (int Attack, int Defence) CalcDeltaScores(InvenItemClient moonstone)
    {
        // Without a selected character there is nothing to compare, and a filled slot then shows
        // no arrow.
        if (CharacterManager.instance.GetSelectedCharacterObjectData() is not { } character)
            return default;

        var (now, then) = (character.CurrentTotals(), character.TotalsWith(SlotData, moonstone));
        return (then.Attack - now.Attack, then.Defence - now.Defence);
    }

    private void ShowScoreEffect(bool up, bool down)
    {
        // Each arrow steps aside only if the other is shown too, up to the left and down to the
        // right. Alone it stays in the middle.
        m_EquipCandidateScoreUpTransform.LocalPosition = down ? -EquipCandidateScoreAnimation.Apart * Vector3.UnitX : Vector3.Zero;
        m_EquipCandidateScoreDownTransform.LocalPosition = up ? EquipCandidateScoreAnimation.Apart * Vector3.UnitX : Vector3.Zero;
        m_EquipCandidateScoreUpAnimation.Show(m_EquipCandidateScoreUpImage, up);
        m_EquipCandidateScoreDownAnimation.Show(m_EquipCandidateScoreDownImage, down);
    }
}
