public partial class GuildBuffData
{
    public int Category { get; set; }
    /// <summary>
    /// Starts as empty text, so reading it before it is set does not give null.
    /// </summary>
    public string BuffName { get; set; } = "";
    public string BuffInfo { get; set; } = "";
    public int BuffLevel { get; set; }
    public string BuffIcon { get; set; } = "";
    public int BuyPriceGuildMark { get; set; }
}
