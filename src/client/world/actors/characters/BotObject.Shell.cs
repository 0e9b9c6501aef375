public partial class BotObject
{
    public Zone? Zone { get; set; }
}
