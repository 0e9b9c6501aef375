using Engine;

/// <summary>One that only tells something: Enter closes it like the back key.</summary>
public interface INotice;

/// <summary>A screen that can answer the back key.</summary>
public abstract class UIPopup : UIBase, IKeyFilter
{
    /// <summary>Since when a page shows with it what has come of a step; 0 for any other popup.</summary>
    private double m_toldAt;

    /// <summary>It tells something in passing, and lies before nobody.</summary>
    public virtual bool PassesBy => this is IBanner;

    /// <summary>An <see cref="INotice"/>, or the card with which a page shows what has come of a step.</summary>
    public bool IsNotice => m_toldAt > 0 || this is INotice;

    /// <summary>Nobody has read it yet.</summary>
    public bool IsUnread => uiFrame.Exists() ? uiFrame.IsUnread : Clock.RealTime - m_toldAt < UIManager.UnreadSeconds;

    /// <summary>What the player has paid for awaits his word, and is lost without it.</summary>
    public virtual bool IsUndecided => false;

    /// <summary>A page shows with it what has come of a step.</summary>
    public void TellResult() => m_toldAt = Clock.RealTime;

    /// <summary>Where one that keeps the keys has made room, or will do so for who steers, they are the hero's.</summary>
    public virtual bool LetsPass(Key key) => uiFrame.IsAside || !uiFrame.IsWanted;

    /// <summary>
    /// Asked from the topmost popup down until one says true, which means that it used the key. False passes the key on to
    /// what lies below. A popup does as a rule what its close button does.
    /// </summary>
    public virtual bool OnDownBackButton()
    {
        Close();
        return true;
    }
}
