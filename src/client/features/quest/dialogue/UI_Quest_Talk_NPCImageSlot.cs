/*
 * Draws one portrait of a talk and animates it from line to line. Two layers move separately: the
 * slot's own transform slides between standing places, while the image inside it carries tint,
 * scale and the offset of an effect. For each line the talk screen calls MoveTo, then SetImage,
 * and later PlayEffect for those who speak. The first two compare the wanted look with the active
 * and focus flags left by the previous line, and tell by their result whether a tween has begun
 * that the effect should wait for.
 */
using System.Numerics;
using Engine;
using static Brask.DataTypes.EventSayData;

/// <summary>One portrait of the large talk screen: lit while its character speaks, dimmed while another does.</summary>
public sealed class UI_Quest_Talk_NPCImageSlot : BComponent
{
    private const float MoveSeconds = 0.2f;

    public float m_npcImageSetTweenDuration = 0.2f;
    public float m_npcImageEffectTweenDuration = 0.3f;
    public float m_npcImageNormalScale = 1;
    public float m_npcImageDimmedScale = 0.9f;
    public float m_npcImageEffectMoveX = 200;
    public float m_npcImageEffectFadeOutY = -40;
    public Vector3 m_npcImageEffectShakeX = new(10, 0, 0);
    public Vector3 m_npcImageEffectShakeY = new(0, 10, 0);
    public Vector3 m_npcImageEffectShakeXY = new(10, 10, 0);
    public float m_npcImageEffectShakeDuration = 0.5f;
    public Color m_normalColor = Color.White;
    public Color m_dimmedColor = Color.White;
    public Color m_disableColor = Color.White;
    public Image m_npcImage;
    public ShakerPosition m_shakerPos;

    private bool m_activeSlot, m_focusSlot;
    private EMOTION_TYPE m_curEmotionType;

    /// <summary>The picture that was asked for last; one that arrives late is dropped.</summary>
    private string m_wantedSprite = "";

    /// <summary>
    /// Only emotions from ANGRY to CHECK have a suffix: "guard" with ANGRY becomes "guard_ANGRY",
    /// and an emotion outside that range leaves "guard".
    /// </summary>
    public static string MakeNPCSpriteName(string spriteName, EMOTION_TYPE emotionType) =>
        emotionType is >= EMOTION_TYPE.ANGRY and <= EMOTION_TYPE.CHECK ? $"{spriteName}_{emotionType}" : spriteName;

    public bool IsActiveSlot() => m_activeSlot;

    public bool IsFocusSlot() => m_focusSlot;

    public float GetNPCImageSetTweenDuration() => m_npcImageSetTweenDuration;

    public void InitSlot() => m_curEmotionType = EMOTION_TYPE.NONE;

    public void ClearImage()
    {
        StopTweens();
        m_activeSlot = m_focusSlot = false;
        (m_wantedSprite, m_npcImage.Sprite, m_npcImage.Enabled) = ("", null, false);
        m_npcImage.Color = m_disableColor;
    }

    /// <summary>A portrait that is shown slides there, and then the result is true; a new one begins there.</summary>
    /// <param name="x">None leaves it where it is.</param>
    public bool MoveTo(float? x)
    {
        // A slide still running from the previous line is stopped first, even when no new place is
        // given.
        Tweens.StopOn(rectTransform);
        if (x is null)
            return false;

        var place = rectTransform.Place with { X = x.Value };
        // The flag still describes the previous line here, so MoveTo has to run before SetImage. A
        // portrait that was not shown forgets its old emotion and jumps to its place, which makes
        // the comparison below return false.
        if (!m_activeSlot)
        {
            InitSlot();
            rectTransform.Place = place;
        }
        if (rectTransform.Place == place)
            return false;

        // This tween carries no tag, unlike those of the image, so the StopTweens in the SetImage
        // call that follows does not cut the slide short.
        rectTransform.MoveTo(place, MoveSeconds);
        return true;
    }

    /// <summary>True when its tint has begun to change.</summary>
    public bool SetImage(bool active, string spriteName, bool focus, EMOTION_TYPE emotionType)
    {
        StopTweens();
        // Both branches read the old flags to choose where a tween starts, so the flags may change
        // only after this call.
        var changed = active ? ShowPortrait(spriteName, focus, emotionType) : HidePortrait();
        (m_activeSlot, m_focusSlot) = (active, focus && active);
        return changed;
    }

    public void UpdateImage(string spriteName, bool useEmotion, EMOTION_TYPE emotionType)
    {
        // ShowPortrait passes the focus here, so a listener keeps the emotion it last spoke with
        // instead of taking over the speaker's.
        if (useEmotion)
            m_curEmotionType = emotionType;

        var resources = GameResourceManager.instance;
        var variant = MakeNPCSpriteName(spriteName, m_curEmotionType);
        // The plain sprite name stands in where no picture exists for the emotion.
        var name = m_wantedSprite = resources.ContainSpriteName(variant) ? variant : spriteName;
        resources.GetSpriteFromPoolAsync(name, this, (_, sprite) =>
        {
            if (name == m_wantedSprite)
                (m_npcImage.Sprite, m_npcImage.Enabled) = (sprite as Sprite, sprite is Sprite);
        }, LOAD_PRIORITY.IMMEDIATELY);
    }

    /// <param name="showTime">What is left of the line; a portrait that leaves is gone at its end.</param>
    public void PlayEffect(ILLUSTRATION_EFFECT effect, float showTime)
    {
        // The exit is timed to finish with the line: with 2 seconds left and a tween of 0.3 it
        // starts after 1.7. With less than 0.3 left it starts at once and outlasts the line.
        var delay = MathF.Max(0, showTime - m_npcImageEffectTweenDuration);
        switch (effect)
        {
            case ILLUSTRATION_EFFECT.MOVE_TO_LEFT:
                Leave(new(-m_npcImageEffectMoveX, 0), delay);
                break;
            case ILLUSTRATION_EFFECT.MOVE_TO_RIGHT:
                Leave(new(m_npcImageEffectMoveX, 0), delay);
                break;
            case ILLUSTRATION_EFFECT.FADE_OUT:
                Leave(new(0, m_npcImageEffectFadeOutY), delay);
                m_npcImage.Owner.ScaleTo(new Vector3(m_npcImageDimmedScale), m_npcImageEffectTweenDuration).Delayed(delay).Tagged(this);
                break;
            case ILLUSTRATION_EFFECT.SHAKE_Y:
                Shake(m_npcImageEffectShakeY);
                break;
            case ILLUSTRATION_EFFECT.SHAKE_X:
                Shake(m_npcImageEffectShakeX);
                break;
            case ILLUSTRATION_EFFECT.SHAKE_XY:
                Shake(m_npcImageEffectShakeXY);
                break;
        }
    }

    private bool ShowPortrait(string spriteName, bool focus, EMOTION_TYPE emotionType)
    {
        UpdateImage(spriteName, focus, emotionType);
        // A portrait needs a tween when it enters or when its focus changes; one that goes on
        // speaking or listening only gets its resting look again.
        var changes = !m_activeSlot || focus != m_focusSlot;

        // From the look at rest: the player may have gone on in the middle of a tween.
        m_npcImage.Color = m_activeSlot ? TintOf(m_focusSlot) : m_disableColor;
        // An entering portrait already has its final scale, so only its tint is seen to change.
        // One that loses the focus starts at the normal scale, 1 by default, and shrinks to 0.9.
        m_npcImage.Owner.LocalScale = ScaleOf(m_activeSlot ? m_focusSlot : focus);
        if (!changes)
            return false;

        m_npcImage.ColorTo(TintOf(focus), m_npcImageSetTweenDuration).Tagged(this);
        m_npcImage.Owner.ScaleTo(ScaleOf(focus), m_npcImageSetTweenDuration).Tagged(this);
        return true;
    }

    private bool HidePortrait()
    {
        // A slot that was already inactive is cleared at once. One that was shown only fades here
        // and keeps its sprite; the next hidden line finds it inactive and clears it.
        if (!m_activeSlot)
        {
            ClearImage();
            return false;
        }

        m_npcImage.ColorTo(m_disableColor, m_npcImageSetTweenDuration).Tagged(this);
        return true;
    }

    private Color TintOf(bool focus) => focus ? m_normalColor : m_dimmedColor;

    private Vector3 ScaleOf(bool focus) => new(focus ? m_npcImageNormalScale : m_npcImageDimmedScale);

    private void Leave(Vector2 to, float delay)
    {
        m_npcImage.Box.MoveTo(to, m_npcImageEffectTweenDuration).Delayed(delay).Tagged(this);
        m_npcImage.ColorTo(m_disableColor, m_npcImageEffectTweenDuration).Delayed(delay).Tagged(this);
        // The slot counts as empty from now on, although the exit may still be waiting for its
        // delay. If the character appears in the next line, it therefore enters anew instead of
        // sliding over from its old place.
        m_activeSlot = false;
    }

    private void Shake(Vector3 amount)
    {
        m_shakerPos.SetShakerInfo(amount, m_npcImageEffectShakeDuration);
        m_shakerPos.Enabled = true;
    }

    private void StopTweens()
    {
        Tweens.StopTagged(this);
        m_shakerPos.Enabled = false;
        // Takes back the offset that Leave gives the image, so that the next line starts from the
        // centre of the slot.
        m_npcImage.Box.Place = Vector2.Zero;
    }
}
