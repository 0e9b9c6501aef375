/// <summary>Tells the ads service which advertisement brought the player. Without the service nothing is sent.</summary>
public partial class TrelkAdsHandler : Singleton<TrelkAdsHandler>
{
    public void InitHandler() { }

    public void AfterZelqoLogIn(string id) { }

    public void TrackingEvent(string eventName) { }
}
