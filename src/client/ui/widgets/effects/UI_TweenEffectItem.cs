using Engine;

/// <summary>Opens, stays for some seconds and closes; what follows then is up to its class.</summary>
public class UI_TweenEffectItem : BComponent
{
    public TweenUI_Sequence m_tweenSequence;

    /// <param name="showDuration">Seconds between opening and closing.</param>
    public void Show(float showDuration) =>
        m_tweenSequence.DOOpen().AppendPause(showDuration).WhenComplete(Close);

    public void Close() => m_tweenSequence.DOClose().WhenComplete(OnCloseComplete);

    protected virtual void OnCloseComplete() { }
}
