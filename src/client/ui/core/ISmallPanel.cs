/// <summary>Unfolds over a page or the play screen. The back key folds it before it leads anywhere.</summary>
public interface ISmallPanel
{
    /// <summary>False when it was folded already.</summary>
    bool FoldPanel();
}
