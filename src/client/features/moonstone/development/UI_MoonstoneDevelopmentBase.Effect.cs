using System.Collections;
using Engine;

// The moonstone flies to the middle of a darkened screen and lights up there; a flash leaves the card with the result.
public abstract partial class UI_MoonstoneDevelopmentBase
{
    private const int HighestRarity = 3;

    private readonly Dictionary<InDevelopEffect, UIEffect> m_InDevelopEffects = [];
    private InvenItemClient? m_SubmittedMainMoonstoneClone;
    private UI_MoonstonePopupDetail? m_ResultPopup;
    private Routine? m_EffectRoutine;

    /// <summary>Until its card is there.</summary>
    private Func<IEnumerator>? m_Effect;

    public SceneObject m_MainMoonstoneSlotTransform, m_MainMoonstoneSlotHighlightEffectObject;
    [Optional] public SceneObject? m_MaterialSlotHighlightEffectObject;

    /// <summary>A second one is for moonstones of the highest rarity.</summary>
    public InDevelopEffect[] m_ByRarity = [];

    /// <summary>From the light on the moonstone to the card.</summary>
    public float m_EffectSeconds = 2;

    /// <summary>From the last shake to the end of the darkness behind the card.</summary>
    public float m_AfterglowSeconds;

    /// <summary>Heard as the moonstone takes off.</summary>
    public string m_EffectSound = "UI#ITEMDEVELOPEMENT#SFX_MAGICENCHANT_TRY";

    /// <summary>Heard with the card. None where luck decides, for the card also tells of failures.</summary>
    public string m_ResultSound = "";

    private static UI_GameSystemTopBar TopBar => UIManager.instance.uiGameSystemTopBar;
    private UI_MoonstoneDevelopmentEffectPanel EffectPanel => m_MoonstoneUserInterfaces.MoonstoneDevelopmentEffectPanel;

    protected override void WhenEnabled() => PlayEffect();

    /// <summary>Another page covers the screen. An effect that it cuts off begins anew when the player is back.</summary>
    protected override void WhenDisabled()
    {
        if (m_Effect is null)
            return;

        HideEffects();
        TopBar.StopFade(1);
        TopBar.SetInteractable(true);
    }

    protected override void WhenDestroyed()
    {
        if (m_ResultPopup.Exists())
            m_ResultPopup.Close();
        if (IsBusyInDevelop)
            FinishDevelopDirection();
    }

    protected void Request(InvenItemClient moonstone, Action<InvenItemClient> send)
    {
        CloseRightItemInfoPopup();
        m_SubmittedMainMoonstoneClone = InvenItemClient.Create(moonstone);
        send(moonstone);
    }

    /// <param name="showResult">Completes the card. It also gets the moonstone as it was.</param>
    protected void ShowOutcome(InvenItemClient moonstone, Action<UI_MoonstonePopupDetail, InvenItemClient?> showResult)
    {
        // After a late answer nobody waits for an effect.
        if (!IsBusyInDevelop)
        {
            ChooseAgain(moonstone);
            return;
        }

        m_Effect = () => CoPlayEffect(moonstone, showResult);
        PlayEffect();
    }

    protected virtual IEnumerator LightSlots()
    {
        m_MainMoonstoneSlotHighlightEffectObject.Active = true;
        m_MaterialSlotHighlightEffectObject.ShowIf(true);
        yield return null;
    }

    protected static void PlaySound(string key) => SoundManager.instance.PlayUISoundByKey(key);

    private static void FinishDevelopDirection() => Manager.ReportPlayingDevelopmentFinish();

    private void PlayEffect()
    {
        if (m_Effect is not null && IsLive)
            m_EffectRoutine = StartRoutine(m_Effect());
    }

    private IEnumerator CoPlayEffect(InvenItemClient moonstone, Action<UI_MoonstonePopupDetail, InvenItemClient?> showResult)
    {
        var (panel, look) = (EffectPanel, m_ByRarity[moonstone.itemData.Rarity == HighestRarity ? ^1 : 0]);
        TopBar.SetInteractable(false);
        PlaySound("UI#ITEMDEVELOPEMENT#SFX_EQUIP_DEVELOPEMENT_START");
        yield return LightSlots();

        PlaySound(m_EffectSound);
        panel.StartBackgroundFadeTo(look.m_BackgroundFadingTargetColor, 0.2f);
        panel.StartMainMoonstoneSlotAnimatingSequence(moonstone, m_MainMoonstoneSlotTransform.Position, 0.4f);
        yield return Wait.Seconds(0.4f);

        panel.ShakeMiddleLayer(0.4f);
        if (!m_InDevelopEffects.TryGetValue(look, out var effect))
            m_InDevelopEffects.Add(look, effect = look.m_InDevelopEffectPrefab.ShowCopy(panel.MoonstoneForegroundLayerTransform));
        effect.SetActiveObject(true);
        yield return Wait.Seconds(m_EffectSeconds);

        m_Effect = null;
        PlaySound(m_ResultSound);
        panel.StartForegroundFadeSequence(0.6f, 0.6f);
        m_ResultPopup = UIManager.instance.New<UI_MoonstonePopupDetail>();
        m_ResultPopup.OnClose.Add(_ => OnMoonstonePopupClose(moonstone));
        m_ResultPopup.ActivateCloseOnTouch();
        m_ResultPopup.TellResult();
        m_ResultPopup.UpdateView(moonstone);
        showResult(m_ResultPopup, m_SubmittedMainMoonstoneClone);
        yield return Wait.Seconds(0.2f);

        panel.ShakeMiddleLayer(0.1f);
        yield return Wait.Seconds(m_AfterglowSeconds);
        CompleteEffects();
    }

    private void OnMoonstonePopupClose(InvenItemClient moonstone)
    {
        StopRoutine(m_EffectRoutine);
        m_ResultPopup!.Close();
        HideEffects();
        FinishDevelopDirection();
        ChooseAgain(moonstone);
    }

    /// <summary>The light goes on behind the card until then.</summary>
    private void HideEffects()
    {
        CompleteEffects();
        EffectPanel.ResetForegroundFadingLayer();
        foreach (var effect in m_InDevelopEffects.Values)
            effect.SetActiveObject(false);
    }

    private void CompleteEffects()
    {
        EffectPanel.ResetMainMoonstoneSlot();
        EffectPanel.ResetBackgroundFadingLayer();
        m_MainMoonstoneSlotHighlightEffectObject.Active = false;
        m_MaterialSlotHighlightEffectObject.ShowIf(false);
    }

    /// <summary>If it can be developed further.</summary>
    private void ChooseAgain(InvenItemClient moonstone)
    {
        SetMainMoonstone(null);
        SetMainMoonstone(moonstone);
    }

    [Record]
    public sealed class InDevelopEffect
    {
        public UIEffect m_InDevelopEffectPrefab;
        public Color m_BackgroundFadingTargetColor;
    }
}
