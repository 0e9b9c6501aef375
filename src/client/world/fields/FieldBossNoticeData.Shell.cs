public partial class FieldBossNoticeData
{
    public int BossIndex { get; set; }
    public string NoticeText { get; set; } = "";
}
