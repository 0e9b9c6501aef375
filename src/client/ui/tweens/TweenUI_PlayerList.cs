using System.Collections;
using Engine;

/// <summary>Shows pictures one after the other. Each is a copy of one template, which opens and closes by its tween.</summary>
[Addition]
public sealed class TweenUI_PlayerList : BComponent
{
    private const string Slide = "Cutscene/IntroTutorial/TutorialIntro/LodingImgBox";

    private readonly List<TweenUI_Player> players = [];
    private int m_currentIndex;
    private int loofSeconds;

    public bool loop = true;

    /// <summary>Seconds that each picture stays.</summary>
    public int DeleySpace;
    public List<Sprite> Images = [];

    /// <summary>Where the pictures lie; its own object when missing.</summary>
    [Optional] public SceneObject? m_ParentTransform;

    /// <summary>Told of each picture that opens.</summary>
    public Signal<int> OnPlayOpenEvent = new();

    public int DisplayImageCount { get; private set; }

    public void Init()
    {
        m_currentIndex = loofSeconds = 0;
        SetLocalPlayers();
    }

    /// <summary>Makes a player for each picture.</summary>
    public void SetLocalPlayers()
    {
        players.Clear();
        foreach (var image in Images)
            AddPlayer(image);
        DisplayImageCount = Images.Count;
    }

    public void AddPlayer(Sprite imageSprite)
    {
        var player = Templates.Find(Slide)!.Copy(m_ParentTransform.Exists() ? m_ParentTransform : Owner).Get<TweenUI_Player>()!;
        player.Owner.Get<Image>()!.Sprite = imageSprite;
        players.Add(player);
    }

    public void Play() => StartRoutine(CO_Play());

    /// <summary>It stays until it is closed.</summary>
    public void PlayOpen()
    {
        OnPlayOpenEvent.Raise(m_currentIndex);
        players[m_currentIndex].PlayOpen().WhenComplete(() => loofSeconds = 0);
    }

    public void PlayClose() => players[m_currentIndex].PlayClose();

    public void NextPlay() => Go(1);

    public void PrevPlay() => Go(-1);

    private void Go(int by)
    {
        if (players.Count == 0)
            return;

        loofSeconds = 0;
        PlayClose();
        m_currentIndex = (m_currentIndex + by + players.Count) % players.Count;
        PlayOpen();
    }

    private IEnumerator CO_Play()
    {
        if (players.Count == 0)
            yield break;

        PlayOpen();
        do
        {
            yield return Wait.Seconds(1);
            if (++loofSeconds >= DeleySpace)
                NextPlay();
        }
        while (loop);
    }
}
