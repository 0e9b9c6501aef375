public partial class MailManager : Singleton<MailManager>
{
    public void Send_CS_MailRetrieve(long mailId, Reward selectedReward) { }
}
