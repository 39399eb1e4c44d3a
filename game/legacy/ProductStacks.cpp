/*
 * Holds stackable items in separate lists for recipes, ingredients, puzzles and evolution kits,
 * each keyed by uid. Incoming records go to a list by the product type of their item id, while
 * changes that carry only a uid first search the lists for it. AddProductItem adds to a quantity;
 * ChangeProductItem and UpdateProductItem set it. Lookups of a stack return a pointer to the
 * stored object, so a caller that edits it edits the inventory.
 */
#include "game/legacy/ProductStacks.h"

namespace game
{
using LwNetClass::LwProductItem;

namespace
{
ProductStacks::Stack FirstStack(const ProductStacks::Stacks& stacks, auto matchesId)
{
    for (const auto& [uid, stack] : stacks)
        if (matchesId(stack->ItemID))
            return stack;
    return nullptr;
}
}    // namespace

// --- changes ---

ProductStacks::Stacks* ProductStacks::StacksFor(const Stack& record)
{
    return record ? StacksOf(HbItemUtil::GetProductType(record->ItemID)) : nullptr;
}

void ProductStacks::AddProductItem(const Stack& itemInfo)
{
    Stacks* const stacks = StacksFor(itemInfo);
    if (!stacks || itemInfo->Quantity == 0)
        return;
    // A known uid grows its stack: 5 units plus a record of 3 give 8, summed in 64 bits and
    // clamped so that it can't wrap. A new uid gets a copy, so that later changes of the stack
    // don't write into the caller's record.
    if (const Stack stack = FindOrNull(*stacks, itemInfo->ItemUID))
        stack->Quantity = ClampToInt32(int64_t(stack->Quantity) + itemInfo->Quantity);
    else
        stacks->Set(itemInfo->ItemUID, std::make_shared<LwProductItem>(*itemInfo));
}

void ProductStacks::AddProductItems(std::span<const Stack> arrayItemInfo)
{
    for (const Stack& itemInfo : arrayItemInfo)
        AddProductItem(itemInfo);
}

void ProductStacks::ChangeProductItem(const Stack& item_info)
{
    Stacks* const stacks = StacksFor(item_info);
    if (!stacks)
        return;
    // The record's quantity is the new total, not an addition: a stack of 5 and a record of 3
    // leave 3. For a known uid, 0 removes the stack.
    const int64_t uid = item_info->ItemUID;
    if (!stacks->Has(uid))
        stacks->Set(uid, std::make_shared<LwProductItem>(*item_info));
    else if (item_info->Quantity != 0)
        stacks->Set(uid, item_info);
    else
        stacks->Remove(uid);
}

void ProductStacks::ChangeProductItem(std::span<const Stack> item_info)
{
    for (const Stack& record : item_info)
        ChangeProductItem(record);
}

void ProductStacks::UpdateProductItem(const LwNetClass::LwChangeComposeItemInfo& itemInfo)
{
    SetQuantity(itemInfo.ItemUID, itemInfo.Quantity);
}

void ProductStacks::UpdateProductItem(const LwNetClass::LwModifyItemInfo& modifyItemInfo)
{
    SetQuantity(modifyItemInfo.uidItem, modifyItemInfo.ApplyQty);
}

void ProductStacks::UpdateProductItem(std::span<const ComposeChange> arrayItemInfo)
{
    for (const ComposeChange& itemInfo : arrayItemInfo)
        if (itemInfo)
            UpdateProductItem(*itemInfo);
}

void ProductStacks::SetQuantity(int64_t uid, int32_t quantity)
{
    Stacks* const stacks = StacksOf(GetProductType(uid));
    if (!stacks)
        return;
    // GetProductType has just found the uid in this list, so the lookup can't return null. The
    // quantity is written even if it is 0, so others who hold the stack see it as empty after its
    // removal.
    FindOrNull(*stacks, uid)->Quantity = quantity;
    if (quantity == 0)
        stacks->Remove(uid);
}

void ProductStacks::DeleteItem_ToCount_ID(int32_t itemId, int32_t itemCnt)
{
    // Only the size of itemCnt matters, so -4 removes 4 units. The absolute value is taken in 64
    // bits because the lowest int32_t has no positive counterpart.
    int32_t remainder = ClampToInt32(std::abs(int64_t(itemCnt)));
    std::vector<int64_t> emptyStackUids;
    for (const auto& [uid, stack] : IngredientItemList)
    {
        if (stack->ItemID != itemId)
            continue;
        // Removing 4 units from stacks of 3 and 5: the first gives left = -1, so it is noted as
        // empty and 1 unit remains; the second gives left = 4, and the remainder of -4 ends the
        // loop. If the stacks hold too few units, all of them are removed and the shortfall is
        // ignored.
        const int64_t left = int64_t(stack->Quantity) - remainder;
        stack->Quantity = ClampToInt32(left);
        remainder = ClampToInt32(-left);
        if (left < 1)
            emptyStackUids.push_back(uid);
        if (remainder < 1)
            break;
    }
    // Removal waits until here because it would change the map while the loop above iterates over
    // it.
    for (const int64_t uid : emptyStackUids)
        IngredientItemList.Remove(uid);
}

// --- queries ---

ProductType ProductStacks::GetProductType(int64_t uID) const
{
    for (const ProductType kind : SearchOrder)
        if (GetProductList(kind)->Has(uID))
            return kind;
    return NONE;
}

ProductStacks::Stack ProductStacks::GetProductItemInfo(ProductType eProductType, int64_t uID) const
{
    const Stacks* const stacks = GetProductList(eProductType);
    return stacks ? FindOrNull(*stacks, uID) : nullptr;
}

ProductStacks::Stack ProductStacks::GetProductItemInfo(int32_t nID, int64_t uID) const
{
    const ProductType kind = HbItemUtil::GetProductType(nID);
    // An id whose product type has no list is looked up among the ingredients.
    return GetProductItemInfo(GetProductList(kind) ? kind : INGREDIENT, uID);
}

const ProductStacks::Stacks* ProductStacks::GetProductList(ProductType eProductType) const
{
    switch (eProductType)
    {
    case RECIPE:
        return &RecipeItemList;
    case INGREDIENT:
        return &IngredientItemList;
    case PUZZLE:
        return &PuzzleItmeList;
    case EVOLUTION_KITS:
        return &EvolutionKitsList;
    default:
        return nullptr;
    }
}

const ProductStacks::Stacks*
ProductStacks::GetProductList(LwNetClass::LwProductItemType eProductType) const
{
    if (eProductType == LwNetClass::LwProductItemType::RECIPE)
        return &RecipeItemList;
    return eProductType == LwNetClass::LwProductItemType::ELEMENT ? &IngredientItemList : nullptr;
}

std::vector<ProductStacks::Stack> ProductStacks::AllOf(const Stacks& stacks)
{
    std::vector<Stack> all;
    for (const auto& [uid, stack] : stacks)
        all.push_back(stack);
    return all;
}

int32_t ProductStacks::GetProductItemCountByItemID(int32_t nItemID) const
{
    // Counts only in the list for the id's product type, whereas FirstOf goes through the lists of
    // SearchOrder.
    int64_t units = 0;
    if (const Stacks* const stacks = GetProductList(HbItemUtil::GetProductType(nItemID)))
        for (const auto& [uid, stack] : *stacks)
            units += stack->ItemID == nItemID ? stack->Quantity : 0;
    return ClampToInt32(units);
}

ProductStacks::Stack ProductStacks::FirstOf(int32_t itemId) const
{
    for (const ProductType kind : SearchOrder)
        if (const Stack stack =
                FirstStack(*GetProductList(kind), [&](int32_t id) { return id == itemId; }))
            return stack;
    return nullptr;
}

int64_t ProductStacks::GetProductItemUIDForItemID(int32_t nItemID) const
{
    const Stack stack = FirstOf(nItemID);
    return stack ? stack->ItemUID : 0;
}

ProductStacks::Stack ProductStacks::GetEvolutionKitsByItemID(int32_t itemID) const
{
    return FirstStack(EvolutionKitsList, [&](int32_t id) { return id == itemID; });
}

ProductStacks::Stack ProductStacks::GetEvolutionKits_PartsType(int32_t partsType,
                                                               int32_t itemClass) const
{
    return FirstStack(EvolutionKitsList,
                      [&](int32_t id)
                      {
                          return ItemValue(id, KEY_ITEMDB::i_PartsType) == partsType &&
                                 ItemValue(id, KEY_ITEMDB::i_Class) == itemClass;
                      });
}

LwNetClass::Array<LwProductItem> ProductStacks::GetAddProductItemListFromExisting(
    const LwNetClass::Array<LwProductItem>& arrayProductItem) const
{
    if (!arrayProductItem)
        return nullptr;
    const auto missingItems = std::make_shared<std::vector<Stack>>(*arrayProductItem);
    for (Stack& record : *missingItems)
        if (record)
        {
            // Copying the array copied only its pointers. Each record is cloned before its
            // quantity changes, or the caller's records would change too.
            record = std::make_shared<LwProductItem>(*record);
            // A record of 5 with 2 units owned becomes 3, and with 8 owned it becomes -3.
            record->Quantity = ClampToInt32(int64_t(record->Quantity) -
                                            GetProductItemCountByItemID(record->ItemID));
        }
    return missingItems;
}
}    // namespace game
