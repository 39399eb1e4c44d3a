// Crafting materials: stacks of recipes, ingredients, puzzle pieces and evolution kits, by uid.
// Lookups return null or 0 if there is no match, and null records are ignored.
#pragma once

#include "game/legacy/UserItem.h"

namespace game
{
class ProductStacks
{
public:
    using Stack = LwNetClass::Nested<LwNetClass::LwProductItem>;
    using Stacks = engine::OrderedMap<int64_t, Stack>;
    using ComposeChange = LwNetClass::Nested<LwNetClass::LwChangeComposeItemInfo>;
    using enum ProductType;

    // --- changes. A new stack is a copy of the record ---
    void AddProductItem(const Stack& itemInfo);    // adds to the stack with the same uid
    void AddProductItems(std::span<const Stack> arrayItemInfo);
    // Replaces the stack with the same uid, or removes it if the quantity is 0. If there is no such
    // stack, adds one.
    void ChangeProductItem(const Stack& item_info);
    void ChangeProductItem(std::span<const Stack> item_info);
    // Changes the quantity; 0 removes the stack.
    void UpdateProductItem(const LwNetClass::LwChangeComposeItemInfo& itemInfo);
    void UpdateProductItem(const LwNetClass::LwModifyItemInfo& modifyItemInfo);
    void UpdateProductItem(std::span<const ComposeChange> arrayItemInfo);
    void RemoveRecipeItemForRecipeUID(int64_t uid) { RecipeItemList.Remove(uid); }
    // Removes `itemCnt` units of an ingredient. The sign of `itemCnt` is ignored.
    void DeleteItem_ToCount_ID(int32_t itemId, int32_t itemCnt);
    void ResetProductInventory() { *this = {}; }

    // --- by uid ---
    ProductType GetProductType(int64_t uID) const;
    Stack GetProductItemInfo(ProductType eProductType, int64_t uID) const;
    // Treats ids of unknown types as ingredients.
    Stack GetProductItemInfo(int32_t nID, int64_t uID) const;
    Stack GetRecipeItemInfo(int64_t uID) const { return FindOrNull(RecipeItemList, uID); }
    Stack GetIngredientItemInfo(int64_t uID) const { return FindOrNull(IngredientItemList, uID); }
    Stack GetPuzzleItemInfo(int64_t uID) const { return FindOrNull(PuzzleItmeList, uID); }
    Stack TryGetEvolutionKits(int64_t lUid) const { return FindOrNull(EvolutionKitsList, lUid); }

    // --- by type. Counts are numbers of stacks ---
    const Stacks* GetProductList(ProductType eProductType) const;
    // Null for all types except RECIPE and ELEMENT.
    const Stacks* GetProductList(LwNetClass::LwProductItemType eProductType) const;
    std::vector<Stack> GetRecipeList() const { return AllOf(RecipeItemList); }
    std::vector<Stack> GetIngredientList() const { return AllOf(IngredientItemList); }
    std::vector<Stack> GetPuzzleItemList() const { return AllOf(PuzzleItmeList); }
    std::vector<Stack> GetEvolutionKitsItemList() const { return AllOf(EvolutionKitsList); }
    size_t GetCount_Recipe() const { return RecipeItemList.Count(); }
    size_t GetCount_Ingredient() const { return IngredientItemList.Count(); }
    size_t GetCount_Puzzle() const { return PuzzleItmeList.Count(); }
    size_t GetCount_EvolutionKits() const { return EvolutionKitsList.Count(); }

    // --- by item id, which determines the type ---
    int32_t GetProductItemCountByItemID(int32_t nItemID) const;    // total units in all its stacks
    int32_t GetIngredientCountByItemID(int32_t itemID) const
    {
        return GetProductItemCountByItemID(itemID);
    }
    int32_t GetPuzzleCountByItemID(int32_t itemID) const
    {
        return GetProductItemCountByItemID(itemID);
    }
    int32_t GetEvolutionKitsCountByItemID(int32_t itemID) const
    {
        return GetProductItemCountByItemID(itemID);
    }
    bool IsContainProductItem(int32_t nItemID) const { return FirstOf(nItemID) != nullptr; }
    int64_t GetProductItemUIDForItemID(int32_t nItemID) const;
    Stack GetEvolutionKitsByItemID(int32_t itemID) const;
    Stack GetEvolutionKits_PartsType(int32_t partsType, int32_t itemClass) const;
    // Copies of the records, each with the quantity that the player still needs; negative if there
    // is a surplus.
    LwNetClass::Array<LwNetClass::LwProductItem> GetAddProductItemListFromExisting(
        const LwNetClass::Array<LwNetClass::LwProductItem>& arrayProductItem) const;

private:
    static constexpr ProductType SearchOrder[] = {INGREDIENT, RECIPE, PUZZLE, EVOLUTION_KITS};

    static std::vector<Stack> AllOf(const Stacks& stacks);
    Stacks* StacksOf(ProductType kind) { return const_cast<Stacks*>(GetProductList(kind)); }
    Stacks* StacksFor(const Stack& record);
    Stack FirstOf(int32_t itemId) const;
    void SetQuantity(int64_t uid, int32_t quantity);

    Stacks RecipeItemList;
    Stacks IngredientItemList;
    Stacks PuzzleItmeList;
    Stacks EvolutionKitsList;
};
}    // namespace game
