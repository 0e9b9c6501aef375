/// <summary>Which sealed items stand in for missing materials.</summary>
public partial class ExchangeSealItemInfomation;
