using Engine;

/// <summary>The talk in which an episode is read. It hides the book, and pauses while a cut-scene plays.</summary>
public sealed class UI_Story_TalkMax : UI_TalkMax
{
    private bool m_isCovering;

    public override void Open()
    {
        Cover(true);
        base.Open();
    }

    protected override void OnClose()
    {
        Cover(false);
        base.OnClose();
    }

    protected override void WhenDestroyed()
    {
        if (UIManager.instance.Exists() && MovieSceneManager.instance.Exists())
            Cover(false);
        base.WhenDestroyed();
    }

    private void Cover(bool cover)
    {
        if (m_isCovering == cover)
            return;

        m_isCovering = cover;
        var movies = MovieSceneManager.instance;
        if (cover)
        {
            movies.OnMovieSceneBeginEvent.Add(Pause);
            movies.OnMovieSceneEndEvent.Add(Resume);
            UIManager.instance.OffSubLayerExcept([UIFrame.SubLayer.POPUP]);
        }
        else
        {
            movies.OnMovieSceneBeginEvent.Remove(Pause);
            movies.OnMovieSceneEndEvent.Remove(Resume);
            UIManager.instance.OnSubLayerAll();
            // The book goes on covering the play screen.
            UIManager.instance.PageController.CurrentPage?.ProcessBackCullingUI();
        }
        FadeTopBar(cover ? UI_GameSystemTopBar.FadeDirections.Out : UI_GameSystemTopBar.FadeDirections.In);
    }
}
