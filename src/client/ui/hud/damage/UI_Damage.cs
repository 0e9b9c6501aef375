/*
 * Draws one combat number with its sign and keeps it over its actor until its time is up.
 * InitializeState readies the widget, then Show fills in digits, colours, motion and sign and
 * starts two coroutines: UpdatePosition follows the actor and UpdateDisappear ends the display.
 * EachLateFrame advances them through m_SimpleCoroutine, together with the delay of the sign.
 * Unused parts are moved out of the row with SetOffscreen. A widget may be shown again while still
 * in use, so Show replaces the running coroutines by their stored ids.
 */
using System.Numerics;
using Engine;
using Row = BHorizontalOffScreenLayoutGroup;

/// <summary>One floating number or sign. It stays above its actor for three seconds, and is hidden by its scale.</summary>
[PlainTemplate(false)]
public sealed class UI_Damage : UIBase
{
    public enum EffectType
    {
        NONE = 0,
        BLOCK = 1,
        EVASION = 2,
        CRITICAL = 3,
        IMMUNE = 4,
        Slow = 5,
        Heal = 6,
        Resist = 7,
        Miss = 8,
    }

    /// <summary>Who hit whom.</summary>
    public enum State
    {
        None = 0,
        Normal_PlayerAttackMonster = 1,
        Normal_MonsterAttackPlayer = 2,
        Critical_PlayerAttackMonster = 3,
        Normal_AllyAttackMonster = 4,
        Normal_MonsterAttackAlly = 5,
        Critical_AllyAttackMonster = 6,
        Normal_PlayerHeal = 7,
        EnemyAlly = 8,
        Max = 9,
    }

    public const float DISAPPEAR_TIME = 3;
    private const long SuffixFrom = 1_000_000;

    /// <summary>What the gauges at the upper edge take, and what it needs below them to rise.</summary>
    private const float UpperEdge = 70, RoomToRise = 120, HalfWidth = 60;

    public static readonly Vector3 ParkingPosition = new(5048);

    /// <summary>
    /// The index is the digit itself, so SetDigits can look up rest % 10 directly.
    /// </summary>
    private readonly Sprite?[] m_cacheNumberSprites = new Sprite?[10];
    private readonly SimpleCoroutine m_SimpleCoroutine = new();
    private Clip[] motions = [];
    private Box m_canvasTransform = null!;
    private long m_UpdatePositionCoroutine;
    private long m_DisappearCoroutine;
    /// <summary>
    /// Set by Show and cleared by UpdateDisappear; UpdatePosition runs only as long as it exists.
    /// </summary>
    private LivingObject? m_owner;
    private SceneObject? m_ownerBodyLink;
    private float m_adjustHeight;

    /// <summary>In reading order: the last one shows the ones.</summary>
    public Image[] m_numberImages = [];
    public Image m_suffix;
    [Optional] public Image? m_comma;
    public Image m_effectSign;
    public float m_adjustHeightFromInspector = 0.6f;
    /// <summary>One of the clips Initialize, Normal, Critical, NormalAlly and CriticalAlly, which share a node.</summary>
    public Clip m_uiMotionAnimator;
    public Row m_layoutGroup = new();

    public override void OnAwake()
    {
        var prefix = GameAppPrePlay.IsPrePlay ? "Damage_PrePlay_C" : "Damage_C";
        // The cast matters: '0' + 7 is the int 55 and would be appended as "55", while the char
        // gives "Damage_C7".
        for (var digit = 0; digit < m_cacheNumberSprites.Length; digit++)
            m_cacheNumberSprites[digit] = GameResourceManager.instance.GetSpriteFromPool(prefix + (char)('0' + digit));

        motions = m_uiMotionAnimator.Owner.GetAllBelow<Clip>(inactiveToo: true);
        m_canvasTransform = GameAppPrePlay.IsPrePlay ? GameAppPrePlay.instance.GetCanvasRectTransform() : UIManager.instance.canvas2DNode;
        // Works on motions, so it must follow the line that fills them.
        SetAnimatorEnabled(false);
        SetVisible(false);
    }

    /// <summary>
    /// Must run before Show on a used widget: UpdateDisappear has switched the clips off, and Show
    /// itself restores only the scale.
    /// </summary>
    public void InitializeState()
    {
        SetAnimatorEnabled(true);
        SetVisible(true);
        Play("Initialize");
    }

    public void Show(long damage, LivingObject target, SceneObject? targetLink, Color color, EffectType effectType, State damageState)
    {
        SetVisible(true);
        m_comma.Paint(color);
        m_suffix.Color = color;
        // An evasion or a miss has no digits, so every number image leaves the row and the sign
        // stands alone.
        SetDigits(damage, color, hasNumber: effectType is not (EffectType.EVASION or EffectType.Miss));
        // 999,999 keeps the suffix out of the row, 1,000,000 brings it in.
        Row.SetOffscreen(m_suffix.Box, damage < SuffixFrom);
        SetAniState(effectType == EffectType.CRITICAL, damageState);
        SetEffect(effectType);

        (m_owner, m_ownerBodyLink, m_adjustHeight) = (target, targetLink, m_adjustHeightFromInspector);
        // The height was set back to the inspector's value just above, so a boss's offset does not
        // pile up when the widget is reused.
        if (target is MonsterObject { MobType: E_MOB_TYPE.FIELD_BOSS } boss)
            m_adjustHeight += BossConfigDataTable.instance.GetOrDefault(boss.MonsterData.ID).DamageEffectOffset;

        // The target must be stored before this, since the routine ends at once if m_owner does
        // not exist.
        Restart(ref m_UpdatePositionCoroutine, UpdatePosition());
        m_layoutGroup.Build();
        // Replaces the countdown of the former number, which would otherwise hide this one too
        // early.
        Restart(ref m_DisappearCoroutine, UpdateDisappear(DISAPPEAR_TIME));
    }

    public void SetAnimatorEnabled(bool enabled)
    {
        foreach (var motion in motions)
            motion.Enabled = enabled;
    }

    public void SetVisible(bool visible) => Owner.LocalScale = visible ? Vector3.One : Vector3.Zero;

    public void EnableNumberImages(int index, bool enable) => Row.SetOffscreen(m_numberImages[index].Box, !enable);

    public void SetImageEnabled(bool enabled)
    {
        for (var i = 0; i < m_numberImages.Length; i++)
            EnableNumberImages(i, enabled);
        Row.SetOffscreen(m_suffix.Box, !enabled);
        Row.SetOffscreen(m_effectSign.Box, !enabled);
    }

    /// <summary>
    /// For the ally states the state alone picks the clip and the flag is ignored; for the others
    /// the flag alone decides. Critical_PlayerAttackMonster with critical false would play
    /// "Normal".
    /// </summary>
    public void SetAniState(bool critical, State damageState) => Play(damageState switch
    {
        State.Normal_AllyAttackMonster or State.Normal_MonsterAttackAlly => "NormalAlly",
        State.Critical_AllyAttackMonster => "CriticalAlly",
        _ => critical ? "Critical" : "Normal",
    });

    public void SetEffect(EffectType effectType)
    {
        // NONE and Heal have no sign, so the digits stand alone in the row.
        var sign = SignOf(effectType);
        Row.SetOffscreen(m_effectSign.Box, sign is null);
        m_effectSign.Owner.LocalScale = Vector3.Zero;
        if (sign is null)
            return;

        // The row makes room for the sign now, so that the digits stand still when it pops in.
        m_effectSign.Sprite = GameResourceManager.instance.GetSpriteFromPool(sign);
        m_effectSign.FitSprite();
        m_SimpleCoroutine.StartCoroutine(CO_ChangeToNativeSize(m_effectSign));
    }

    /// <summary>
    /// Needs m_owner, because LowerBelowGauges reads its collider height.
    /// </summary>
    public void SetViewPosition(Vector3 worldPosition)
    {
        // A Z of zero or less means the point is not in front of the camera. IsOnPlayScreen comes
        // second because it measures the row where CalcViewPort has put it; in either case the
        // number is parked out of view for this frame.
        if (CameraController.instance.CameraComponent is var camera && camera.Exists()
            && (UtilCode.UI.CalcViewPort(camera, LowerBelowGauges(camera, worldPosition), m_canvasTransform, rectTransform).Z <= 0 || IsOnPlayScreen()))
        {
            Owner.Position = ParkingPosition;
        }
    }

    /// <summary>After the camera has moved.</summary>
    protected override void EachLateFrame() => m_SimpleCoroutine.Update();

    private static string? SignOf(EffectType effectType) => effectType switch
    {
        EffectType.BLOCK => "Damage_C_Block",
        EffectType.EVASION => GameAppPrePlay.IsPrePlay ? "Damage_PrePlay_C_Avoid" : "Damage_C_Avoid",
        EffectType.CRITICAL => GameAppPrePlay.IsPrePlay ? "Damage_PrePlay_C_DeathBlow" : "Damage_C_DeathBlow",
        EffectType.IMMUNE => "Damage_C_Immune",
        EffectType.Slow => "Damage_C_Slow",
        EffectType.Resist => "Damage_C_Resist",
        EffectType.Miss => GameAppPrePlay.IsPrePlay ? "Damage_PrePlay_C_Miss" : "Damage_C_Miss",
        _ => null,
    };

    private static IEnumerator<float> CO_ChangeToNativeSize(Image image)
    {
        // The sign stays at zero scale through both yields and appears in the step after them.
        yield return 0;
        yield return 0;
        image.Owner.LocalScale = Vector3.One;
    }

    /// <summary>Gauges and calls hang above a fight, over a giant's head or, in wars, over anybody's: the number then starts lower on his body.</summary>
    private Vector3 LowerBelowGauges(Camera camera, Vector3 place)
    {
        // Undoes the lift above the actor: with a height of 0.6 and a collider of 2, the feet lie
        // 2.6 below the given place.
        var feet = place - new Vector3(0, m_adjustHeight + m_owner!.ColliderHeight, 0);
        var canvas = m_canvasTransform.Rect;
        var (high, low) = (camera.WorldToViewport(place), camera.WorldToViewport(feet).Y);
        // Caps the start so that the whole rise fits under the upper edge: on a canvas 720 high it
        // is at most 720 - 70 - 120 = 530, even if the place itself is at 648.
        var start = MathF.Min(high.Y * canvas.Height, canvas.Height - UpperEdge - RoomToRise);
        var way = new Rect(canvas.X + high.X * canvas.Width - HalfWidth, canvas.Y + start, HalfWidth * 2, RoomToRise);
        var screen = m_canvasTransform.AreaOnScreen(canvas);
        var free = HidesNames.FreeUpTo(m_canvasTransform.AreaOnScreen(way), screen.Y + low * screen.Height);
        // Turns the free height back into a share of the screen and takes off the room to rise.
        // Free up to 0.75 on a canvas 720 high gives 0.75 - 120 / 720, about 0.58.
        var highest = (free - screen.Y) / screen.Height - RoomToRise / canvas.Height;
        // A place that is low enough is kept, and so is one not above the feet on screen, which
        // also keeps the divisor positive. With high 0.9, low 0.3 and highest 0.6 the number
        // starts halfway up the body; the clamp stops it at the feet if even they are too high.
        return high.Y <= highest || high.Y <= low ? place : Vector3.Lerp(feet, place, Math.Clamp((highest - low) / (high.Y - low), 0, 1));
    }

    /// <summary>It has risen far from its place, and is larger than a word.</summary>
    private bool IsOnPlayScreen()
    {
        foreach (var part in m_layoutGroup.m_child)
        {
            // One part still in the row is enough to park the whole number; parts out of the row
            // are not asked.
            if (Row.IsEnabled(part) && HidesNames.IsAt(part.AreaOnScreen(part.Rect)))
                return true;
        }
        return false;
    }

    private void SetDigits(long rest, Color color, bool hasNumber)
    {
        var ones = m_numberImages.Length - 1;
        for (var i = ones; i >= 0; i--, rest /= 10)
        {
            // Leading zeros are left out, but the ones place accepts 0, so a damage of 0 shows
            // "0". With five images, 305 fills the last three, then rest is 0 and the first two
            // leave the row.
            var isUsed = hasNumber && rest >= (i == ones ? 0 : 1);
            EnableNumberImages(i, isUsed);
            if (isUsed)
                (m_numberImages[i].Sprite, m_numberImages[i].Color) = (m_cacheNumberSprites[rest % 10], color);
        }
    }

    private void Play(string trigger)
    {
        // The clips share a node, so the others are stopped first, or two of them could move it at
        // once.
        foreach (var motion in motions)
            motion.Stop();
        m_uiMotionAnimator.Play(trigger);
    }

    /// <summary>
    /// The ref parameter writes the new id into the caller's field, so the next call stops the
    /// right routine.
    /// </summary>
    private void Restart(ref long id, IEnumerator<float> routine)
    {
        m_SimpleCoroutine.StopCoroutine(id);
        id = m_SimpleCoroutine.StartCoroutine(routine);
    }

    private IEnumerator<float> UpdatePosition()
    {
        // If the actor disappears early the loop ends, and the number stays where it last was
        // until UpdateDisappear hides it.
        while (m_owner.Exists())
        {
            // Chosen anew each frame, so losing the body link falls back to the actor's own
            // object.
            var link = m_ownerBodyLink.Exists() ? m_ownerBodyLink : m_owner.Owner;
            SetViewPosition(UtilCode.UI.GetGaugeBarWorldPosition(m_owner, link, m_adjustHeight));
            yield return 0;
        }
    }

    private IEnumerator<float> UpdateDisappear(float time)
    {
        yield return SimpleCoroutine.WaitForSeconds(time);
        SetAnimatorEnabled(false);
        SetImageEnabled(false);
        SetVisible(false);
        m_UpdatePositionCoroutine = m_SimpleCoroutine.StopCoroutine(m_UpdatePositionCoroutine);
        // The next number may be long in coming, and a monster that is gone must not stay in memory until then.
        (m_owner, m_ownerBodyLink) = (null, null);
    }
}
