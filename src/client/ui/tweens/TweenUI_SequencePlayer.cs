using Engine;

/// <summary>Plays the sequence beside it when it appears: once, and then it sways, or the opening again and again.</summary>
[Addition]
public sealed class TweenUI_SequencePlayer : BComponent
{
    public enum PlayType
    {
        OnEnable = 0,
        Start = 1,
    }

    public enum LoopType
    {
        None = 0,
        Restart = 1,
        Yoyo = 2,
    }

    public PlayType playType = PlayType.Start;
    public LoopType loopType;

    public void Play()
    {
        var opening = Owner.Get<TweenUI_Sequence>()!.DOOpen();
        if (loopType != LoopType.None)
            opening.Looped(Tween.Endless, loopType == LoopType.Yoyo ? LoopKind.BackAndForth : LoopKind.Restart);
    }

    protected override void WhenEnabled()
    {
        if (playType == PlayType.OnEnable)
            Play();
    }

    protected override void WhenStarted()
    {
        if (playType == PlayType.Start)
            Play();
    }
}
