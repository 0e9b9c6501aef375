public partial class ChannelInformation
{
    public void RequestFirstAlarm() { }
}
