/*
 * Holds the references, colours and timings of the level-up effect and plays nothing itself. The
 * scene references may be null, so the code that plays the effect has to test them. The numbers
 * given here apply wherever no other value is set.
 */
using System.Numerics;
using Engine;

/// <summary>How the screens of levelling up show their result: the material goes into the item, which flashes and shakes.</summary>
[Record]
public sealed class LevelUp_EffectPropertyCollection
{
    public SceneObject? MainItemEffect;
    public float MainItemEffect_EndingInterval = 0.2f;

    public SceneObject? SubItem_Effect;
    public float SubItemEffect_Interval = 0.3f;
    public float SubItemEffect_EndingInterval = 0.3f;

    public Image? BlackFaderImage;
    public Color BlackFaderStartColor = Color.Clear;
    /// <summary>
    /// Starts clear and ends as black at 0.8 opacity, so the screen behind stays faintly visible.
    /// </summary>
    public Color BlackFaderEndColor = new(0, 0, 0, 0.8f);

    public Image? WhiteFaderImage;
    public Color WhiteFaderStartColor = new(0.8f, 0.8f, 0.8f, 0.8f);
    /// <summary>
    /// The same grey as the start with no opacity, so the first half of the fade loses strength
    /// without a change of tint.
    /// </summary>
    public Color WhiteFaderMiddleColor = new(0.8f, 0.8f, 0.8f, 0);
    public Color WhiteFaderEndColor = new(0, 0, 0, 0.5f);

    public UI_ItemSlotHolder? MainItemClone;
    public Box? MainItemClone_RectTransform;
    public Vector3 MainItemClone_EndingPosition;
    public Vector3 MainItemClone_RotateValue;
    public float MainItemClone_Duration = 0.2f;
    public Ease MainItemClone_MovingEase = Ease.InOutExpo;
    public Ease MainItemClone_RoatationEase = Ease.InOutExpo;
    public SceneObject? MainItemClone_Effect;
    public float MainItemClone_EffectDuration = 1;
    public float MainItemClone_ShakeDuration = 0.2f;
    /// <summary>
    /// Starts as a zero vector, so there is no shake until a strength is set; the same goes for
    /// Popup_ShakeStrength.
    /// </summary>
    public Vector3 MainItemClone_ShakeStrength;
    public int MainItemClone_ShakeBibrato = 30;

    public float PopupOpenDelay = 2;
    public float PopupShakeDelay = 0.2f;
    public float Popup_ShakeDuration = 0.2f;
    public Vector3 Popup_ShakeStrength;
    public int Popup_ShakeBibrato = 30;
}
