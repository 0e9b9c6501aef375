/*
 * Runs one reveal, from the cards appearing to the signal that all have been turned.
 * StartDirection fills the places, and CoShow allows clicks after a wait and raises OnShowUI. Taps
 * and OpenAll both end in Open, which starts a single watcher once no used card is left unopened;
 * the watcher waits for the flips and raises OnShowOpenedAllUI. Initialize must come before the
 * first StartDirection, as it supplies the card texture, the base field of view and the event
 * handlers that WhenDestroyed takes off again.
 */
using System.Collections;
using Engine;
using WaitReasons = TutorialData.TutorialWaitReasons;

/// <summary>A camera and a row of cards: they come in face down, and each is turned by a click or with all the others.</summary>
public sealed partial class BoxOpenDirection : Component
{
    /// <summary>
    /// Height over width, 9 / 16. A window of 1600 by 1200 gives 0.75 / 0.5625 = 1.33, so the field
    /// of view grows by a third; wider windows keep the factor at 1.
    /// </summary>
    private const float DefaultAspect = 0.5625f;
    private const float FlipCheckSeconds = 0.1f, AfterLastFlipSeconds = 1;

    private CardRenderTexture m_cardTexture = null!;
    /// <summary>
    /// Set once the watcher has started, so that it starts only once per round; StartDirection
    /// clears it.
    /// </summary>
    private Routine? m_allOpened;
    private float m_fieldOfView;

    public Camera m_camera;
    public BoxOpenCard[] m_cards = [];

    /// <summary>Seconds until the cards can be turned.</summary>
    public float m_uiShowTime = 1;

    public XAction OnShowUI { get; } = new();
    public XAction OnShowOpenedAllUI { get; } = new();
    public Action? onTierOpen { get; set; }
    public bool IsPossableOpenCard { get; private set; }

    /// <summary>
    /// Only taps are held back by this; OpenAll does not ask.
    /// </summary>
    private static bool IsHeldByTutorial => TutorialManager.instance.IsDoingTutorial
        && TutorialManager.instance.WaitReason is not (WaitReasons.TutorialEventHasOpenUI or WaitReasons.BoxOpenDirector);

    public void Initialize(CardRenderTexture cardTexture)
    {
        (m_cardTexture, m_fieldOfView) = (cardTexture, m_camera.FieldOfView);
        Gestures.Tapped.Add(On_SimpleTap);

        var movies = MovieSceneManager.instance;
        movies.OnMovieSceneBeginEvent.Add(OnMovieSceneBegin);
        movies.OnMovieSceneEndEvent.Add(OnMovieSceneEnd);
        // A movie that is already playing has begun before the handler was added, so its effect is
        // applied by hand.
        if (movies.IsPlaying)
            OnMovieSceneBegin();
    }

    public void StartDirection(IReadOnlyList<InvenItemClient> items)
    {
        (Owner.Active, IsPossableOpenCard, m_allOpened) = (true, false, null);
        StartRoutine(CoShow());
        InitCards(items);
    }

    public void OpenAll() => StartRoutine(CoOpenAll());

    /// <summary>
    /// Unused places are passed over, or a round with fewer items than places could not finish.
    /// True as soon as the last card is told to open, before its flip is seen.
    /// </summary>
    public bool IsOpendedAll() => m_cards.All(static card => card.IsNoUse || card.m_isOpened);

    public void On_SimpleTap(Gesture gesture)
    {
        if (!IsPossableOpenCard || !m_camera.IsLive || IsHeldByTutorial)
            return;

        var (origin, direction) = m_camera.RayThrough(gesture.Position);
        // The ray has to strike a card's own click object; if it meets something else, the tap
        // does nothing.
        if (Physics.CastRay(origin, direction, m_camera.Far, -1, out var hit) && m_cards.FirstOrDefault(card => card.IsHitObject(hit.Collider.Owner)) is { } tapped)
            Open(tapped);
    }

    public void OnMovieSceneBegin() => ShowCards(false);

    public void OnMovieSceneEnd() => ShowCards(true);

    /// <summary>In a narrower window the outer cards stay in view.</summary>
    protected override void EachFrame() => m_camera.FieldOfView = m_fieldOfView * Math.Max(1, Canvas.Pixels.Y / Canvas.Pixels.X / DefaultAspect);

    protected override void WhenDestroyed()
    {
        Gestures.Tapped.Remove(On_SimpleTap);
        if (MovieSceneManager.instance is var movies && !movies.Exists())
            return;

        movies.OnMovieSceneBeginEvent.Remove(OnMovieSceneBegin);
        movies.OnMovieSceneEndEvent.Remove(OnMovieSceneEnd);
    }

    /// <summary>Only the canvases are switched: cards that are being turned go on unseen.</summary>
    private void ShowCards(bool show)
    {
        m_camera.Owner.Active = show;
        foreach (var card in Owner.GetAllBelow<BoxOpenCardElement>(inactiveToo: true))
            card.m_canvas.Enabled = show;
    }

    private void Open(BoxOpenCard card)
    {
        // A tap can open a card while CoOpenAll is waiting to reach it; without this check
        // onTierOpen would be raised twice for it.
        if (card.m_isOpened)
            return;

        card.Open();
        if (card.IsTier)
            onTierOpen?.Invoke();
        if (IsOpendedAll())
            m_allOpened ??= StartRoutine(CoShowOpenedAll());
    }

    private IEnumerator CoShow()
    {
        using var normalTime = new SlowMotionScope(1, null);
        yield return Wait.Seconds(m_uiShowTime);
        IsPossableOpenCard = true;
        OnShowUI.DoEach();
        foreach (var card in m_cards)
            card.SetActiveBack(true);
    }

    private IEnumerator CoOpenAll()
    {
        using var normalTime = new SlowMotionScope(1, null);
        // Goes from the last place to the first. The filter is tested as each card is reached, so
        // one tapped in the meantime is skipped without a wait. The delays add up: three cards at
        // 0.1 turn after about 0.1, 0.2 and 0.3 seconds.
        foreach (var card in Enumerable.Reverse(m_cards).Where(static card => !card.IsNoUse && !card.m_isOpened))
        {
            yield return Wait.Seconds(card.m_openDelay);
            Open(card);
        }
    }

    private IEnumerator CoShowOpenedAll()
    {
        // A card in its two-second prelude is opened but not yet visually opened, so the loop goes
        // on until its flip has begun.
        do
            yield return Wait.Seconds(FlipCheckSeconds);
        while (!m_cards.All(static card => card.IsNoUse || card.IsVisuallyOpened));

        yield return Wait.Seconds(AfterLastFlipSeconds);
        OnShowOpenedAllUI.DoEach();
    }
}
