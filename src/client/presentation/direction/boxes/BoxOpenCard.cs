/*
 * Models one place in a card reveal and the card object that sits in it. The place keeps the state
 * that decides clicks and completion, while the element plays the flip, its effects and sounds,
 * and the prelude for a card that pretends to have another rank. A place is reset by Initialize,
 * filled by SetCardElement and turned by Open, which passes the turn on to its element. The place
 * counts as opened at once, but the element reports itself visually opened only when its flip
 * begins, which can be later.
 */
using System.Collections;
using System.Numerics;
using Engine;

/// <summary>A place for a card in a <see cref="BoxOpenDirection"/>.</summary>
[Record]
public sealed class BoxOpenCard
{
    private BoxOpenCardElement? m_cardElement;

    /// <summary>What a click hits.</summary>
    public SceneObject m_cardTransform;

    /// <summary>Seconds before it turns when all are opened.</summary>
    public float m_openDelay = 0.1f;
    public float m_showDelay = 0.1f;

    public bool IsNoUse { get; set; }
    public bool IsTier { get; set; }
    public bool m_isOpened { get; private set; }

    /// <summary>
    /// An empty place answers -1, which is no rank, so a comparison with a wanted rank from 0 to 3
    /// fails and a new element is fetched.
    /// </summary>
    public int CardType => m_cardElement.Exists() ? m_cardElement.CardType : -1;
    public int DisplayCardType => m_cardElement.Exists() ? m_cardElement.DisplayCardType : -1;
    public bool IsVisuallyOpened => m_isOpened && m_cardElement.Exists() && m_cardElement.IsVisuallyOpened;

    /// <summary>
    /// The place starts as unused and stays so until an item claims it; unused places are left out
    /// when checking whether all are opened. An element left from the last round stays in place and
    /// is only reset, so it can serve again.
    /// </summary>
    public void Initialize()
    {
        (IsNoUse, m_isOpened) = (true, false);
        if (m_cardElement.Exists())
            m_cardElement.Initialize();
    }

    /// <summary>
    /// The element must already have its CardType, because SetTreachery files the effect under that
    /// rank.
    /// </summary>
    public void SetCardElement(BoxOpenCardElement element, SceneObject? treacheryProto)
    {
        m_cardElement = element;
        element.Owner.SetParent(m_cardTransform);
        element.Initialize();
        element.SetTreachery(treacheryProto);
    }

    /// <summary>
    /// Only empties the place. The element keeps its parent and its state, so the caller has to
    /// move it elsewhere.
    /// </summary>
    public BoxOpenCardElement? WithdrawCard()
    {
        var element = m_cardElement;
        m_cardElement = null;
        return element;
    }

    public void SetBackTexture(Texture texture, int index)
    {
        if (m_cardElement.Exists())
            m_cardElement.SetBackTexture(texture, index);
    }

    public void SetActiveBack(bool active)
    {
        if (m_cardElement.Exists())
            m_cardElement.SetActiveBack(active);
    }

    public bool IsHitObject(SceneObject item) => item == m_cardTransform;

    public void Open()
    {
        if (m_isOpened)
            return;

        // Set before the element starts, so a second call returns early and the flip, effects and
        // sounds are not started twice.
        m_isOpened = true;
        if (m_cardElement.Exists())
            m_cardElement.Open();
    }
}

/// <summary>The card that is seen. Its "back" is the side that lies away from the player at first: the one with the item.</summary>
public sealed class BoxOpenCardElement : Component
{
    [Record]
    public sealed class OpenEffectInfo
    {
        public float m_delay;
        public float m_PositionZ;
    }

    [Record]
    public sealed class OpenEffect
    {
        private SceneObject? m_effect;

        public SceneObject m_effectProto;

        /// <summary>For the ranks 0 and 1, and for 2 and 3.</summary>
        public OpenEffectInfo[] m_effectInfo = [];

        /// <summary>
        /// The copy is made on the first call and reused afterwards. Show relies on it, so this has
        /// to run before the card is opened.
        /// </summary>
        public void Initialize(SceneObject parent)
        {
            if (!m_effect.Exists())
                m_effect = m_effectProto.Copy(parent);
            m_effect.Active = false;
        }

        public IEnumerator Show(int cardType)
        {
            // Integer division picks the entry: rank 1 gives 1 / 2 = 0 and rank 3 gives 3 / 2 = 1.
            // An effect that can be shown for rank 2 or 3 therefore needs two entries.
            var info = m_effectInfo[cardType / 2];
            yield return Wait.Seconds(info.m_delay);
            (m_effect!.LocalPosition, m_effect.Active) = (Vector3.UnitZ * info.m_PositionZ, true);
        }
    }

    [Record]
    public sealed class OpenSound
    {
        public string m_audioKey = "";
        public float m_delay;

        public void Play() => SoundManager.instance.PlayUISoundByKey(m_audioKey, m_delay);
    }

    [Record]
    public sealed class EffectContainer
    {
        public OpenEffect[] m_openEffects = [];
    }

    [Record]
    public sealed class SoundContainer
    {
        public OpenSound[] m_openSounds = [];
    }

    public const int TopRank = 3;

    private const float TreacherySeconds = 2;

    private static readonly int FlipTrigger = NameHash.Of("card_out");

    /// <summary>
    /// One entry for each true rank from 0 to 3, filled on demand. Elements are reused by their
    /// displayed rank, so the same one may hide a different true rank in a later round.
    /// </summary>
    private readonly SceneObject?[] m_treachery = new SceneObject?[TopRank + 1];

    public Canvas m_canvas;
    public SceneObject m_coverSide, m_itemSide;
    public Picture m_meshBack;
    public Animator m_animator;
    public SceneObject m_glowEffect;

    /// <summary>For rank 0, and for all others.</summary>
    public EffectContainer[] m_effectContainer = [];

    /// <inheritdoc cref="m_effectContainer"/>
    public SoundContainer[] m_soundContainer = [];

    /// <summary>
    /// The true rank, which chooses effects, sounds and glow. DisplayCardType is the rank whose
    /// look the card wears until then; when the two differ, Open plays the prelude first.
    /// </summary>
    public int CardType { get; set; }
    public int DisplayCardType { get; set; }

    /// <summary>Its flip has begun.</summary>
    public bool IsVisuallyOpened { get; private set; }

    public void Initialize()
    {
        (IsVisuallyOpened, m_glowEffect.Active) = (false, true);
        // Covers the effects of both containers, not just the one for the present rank, because a
        // reused element may have had another rank before.
        foreach (var effect in m_effectContainer.SelectMany(static container => container.m_openEffects))
            effect.Initialize(Owner);
        foreach (var treachery in m_treachery)
            treachery.ShowIf(false);
    }

    /// <param name="treacheryProto">Shows its true rank before it turns.</param>
    public void SetTreachery(SceneObject? treacheryProto)
    {
        // Copied only once per true rank, and kept hidden until CoTreachery shows it.
        if (treacheryProto.Exists() && !m_treachery[CardType].Exists())
            (m_treachery[CardType] = treacheryProto.Copy(Owner)).Active = false;
    }

    public void SetBackTexture(Texture texture, int index) => (m_meshBack.Texture, m_meshBack.Part) = (texture, CardRenderTexture.CellOf(index));

    public void SetActiveBack(bool active) => m_meshBack.Enabled = active;

    public void Open()
    {
        // A card with true rank 3 that looks like rank 1 shows its effect for two seconds and then
        // flips; one with equal ranks flips at once.
        if (CardType == DisplayCardType)
            CardOpen();
        else
            StartRoutine(CoTreachery());
    }

    public void CardOpen()
    {
        (IsVisuallyOpened, m_glowEffect.Active) = (true, CardType == TopRank);
        m_animator.Set(FlipTrigger, true);
        // Rank 0 uses container 0, and ranks 1 to 3 share container 1, where each effect tells
        // them apart by its own info: rank 1 takes entry 0, ranks 2 and 3 take entry 1.
        var container = Math.Min(CardType, 1);
        foreach (var effect in m_effectContainer[container].m_openEffects)
            StartRoutine(effect.Show(CardType));
        foreach (var sound in m_soundContainer[container].m_openSounds)
            sound.Play();
    }

    /// <summary>A canvas is seen from both sides, so the side that is turned away is switched off.</summary>
    protected override void EachLateFrame()
    {
        // The dot product of the two forward directions falls below zero once the canvas has
        // turned by more than 90 degrees from its owner, so the sides change over when the card is
        // seen edge-on.
        var isTurned = Vector3.Dot(m_canvas.Owner.Forward, Owner.Forward) < 0;
        (m_coverSide.Active, m_itemSide.Active) = (!isTurned, isTurned);
    }

    private IEnumerator CoTreachery()
    {
        m_treachery[CardType].ShowIf(true);
        // IsVisuallyOpened stays false during this wait, which holds back the closing buttons
        // until the real flip.
        yield return Wait.Seconds(TreacherySeconds);
        CardOpen();
    }
}
