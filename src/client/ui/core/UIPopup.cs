/// <summary>A screen that can answer the back key.</summary>
public abstract class UIPopup : UIBase
{
    /// <summary>
    /// Asked from the topmost popup down until one says true, which means that it used the key: as a rule by doing what
    /// its close button does. False passes the key on to what lies below.
    /// </summary>
    public abstract bool OnDownBackButton();
}
